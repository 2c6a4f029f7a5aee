using System.Runtime.CompilerServices;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

/// <summary>The hit of a trap that is touched.</summary>
internal static class TrapTouch
{
    private const float Push = 1;
    private const double PauseSec = 1;

    private static readonly ConditionalWeakTable<IHittable, StrongBox<double>> spared = [];   // until when

    /// <summary>What lies on the floor hurts once a second, however many fields or plates somebody crosses.</summary>
    public static void HitFromBelow(SceneObject trap, Collider other, int damage)
    {
        var now = Runtime.Current.Clock.GameTime;
        if (other.Entity.Get<IHittable>() is not { } target || (spared.TryGetValue(target, out var end) && now < end.Value))
            return;
        spared.AddOrUpdate(target, new StrongBox<double>(now + PauseSec));
        Hit(trap, other, damage);
    }

    public static void Hit(SceneObject trap, Collider other, int damage)
    {
        if (other.Entity.Get<IHittable>() is not { } target)
            return;
        var place = other.Transform.Position;
        target.Hit(new HitInfo
        {
            HitPoint = place,
            Direction = (trap.Transform.Position - place).ToUnit(),
            Force = Push,
            Damage = damage,
            HitType = HitType.Normal,
        });
    }
}
