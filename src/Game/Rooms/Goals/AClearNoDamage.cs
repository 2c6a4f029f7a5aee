using Game.Fights;

namespace Game.Rooms.Goals;

/// <summary>Protects the hero from all damage once the fight of this room is over.</summary>
public sealed class AClearNoDamage : SceneObject, IRoomClearListener
{
    private bool isCleared;

    public void OnRoomClear() => isCleared = true;

    // Protects the hero again in each frame, since entering a room or reading a lesson ends the protection.
    protected override void Tick(float deltaTime)
    {
        if (isCleared && this.GetPlayer() is { } hero)
            hero.NoDamage = true;
    }
}
