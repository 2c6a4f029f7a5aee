using Game.Fights;

namespace Game.Rooms.Goals;

/// <summary>Nothing hurts the hero any more once this room's fight is over.</summary>
public sealed class AClearNoDamage : SceneObject, IRoomClearListener
{
    public void OnRoomClear()
    {
        if (this.GetPlayer() is { } hero)
            hero.NoDamage = true;
    }
}
