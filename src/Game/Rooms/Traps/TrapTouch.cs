using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

internal static class TrapTouch
{
    private const float Push = 1;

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
