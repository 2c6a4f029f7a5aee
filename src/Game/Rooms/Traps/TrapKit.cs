using Engine.Animation;
using Engine.Physics;
using Engine.Tweens;
using Game.Weapons.Arsenal;
using Game.Weapons.Projectiles;

namespace Game.Rooms.Traps;

/// <summary>What traps shoot.</summary>
internal static class TrapKit
{
    private const float FlameSec = 1;
    private const float RockRadius = 0.8f;
    private const int Everybody = 9999;

    private static readonly AnimatorController burning = new AnimatorController().State("Burn", new Clip(FlameSec)
        .Move("Look", Channel.ScaleY, Curves.Points(Ease.OutQuad, (0, 0.2f), (0.15f, 1.1f), (0.8f, 0.95f), (1, 0.1f)))
        .Move("Look", Channel.ScaleX, time => 1 + (0.06f * MathF.Sin(time * MathF.Tau * 6))));

    public static Entity? Build(string name) => name switch
    {
        "Arrow" => ShotKit.Flying("Trap/Arrow", new AProjectile { speed = 7, lifeTime = 4, hitNoDamageSec = 0.5f }, new ShotLook("dungeon/trap-arrow")),
        "Flame" => Flame(),
        "Rock" => ShotKit.Falling("Trap/Rock", new Blast(RockRadius, "Effect/Dust_Blast")),
        _ => null,
    };

    // It stays where it comes out, and burns whoever walks in.
    private static Entity Flame()
    {
        var flame = ShotKit.Flying("Trap/Flame", new AProjectile
        {
            speed = 0,
            lifeTime = FlameSec,
            hitCount = Everybody,
            fixedDirection = true,
            hitNoDamageSec = 0.5f,
        }, new ShotLook("dungeon/flame-jet-fire-2"), radius: 0.3f);
        flame.Get<CircleCollider>()!.Offset = new System.Numerics.Vector2(0, 0.3f);
        flame.Add(new Animator { Controller = burning });
        return flame;
    }
}
