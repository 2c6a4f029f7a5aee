using Game.Fights;

namespace Game.Rooms.Goals;

/// <summary>Nothing hurts the hero any more once this room's fight is over.</summary>
public sealed class AClearNoDamage : SceneObject, IRoomClearListener
{
    private bool isCleared;

    public void OnRoomClear() => isCleared = true;

    // Whoever comes back here, or has read a lesson, could be hurt again.
    protected override void Tick(float deltaTime)
    {
        if (isCleared && this.GetPlayer() is { } hero)
            hero.NoDamage = true;
    }
}
