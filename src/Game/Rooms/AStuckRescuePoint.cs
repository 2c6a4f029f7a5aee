using Game.Fights;
using Game.Fights.Characters;

namespace Game.Rooms;

/// <summary>Moves the hero to free ground when he stands inside a wall.</summary>
public sealed class AStuckRescuePoint : SceneObject
{
    private const float CheckSec = 0.5f;
    private const int ChecksBeforeRescue = 2;

    /// <summary>When to check next whether the hero stands inside a wall, in real seconds since the start of the game.</summary>
    public float NextCheckTime { get; set; }

    public int StuckCount { get; set; }

    protected override void Tick(float deltaTime)
    {
        var now = (float)Runtime.Current.Clock.RealTime;
        if (now < NextCheckTime)
            return;
        NextCheckTime = now + CheckSec;
        if (this.GetPlayer() is not { Entity.ActiveInHierarchy: true } hero)
            return;   // no help is needed while the hero sits in the helicopter, which may fly over walls
        if (Runtime.Current.Physics.OverlapPoint(hero.Transform.Position.Flat(), CollisionLayers.WallMask) == null)
        {
            StuckCount = 0;
            return;
        }
        if (++StuckCount < ChecksBeforeRescue)
            return;
        hero.Transform.Position = Transform.Position;
        StuckCount = 0;
    }
}
