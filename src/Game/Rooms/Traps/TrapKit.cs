using Engine.Animation;
using Engine.Physics;
using Engine.Tweens;
using Game.Weapons.Arsenal;
using Game.Weapons.Damage;
using Game.Weapons.Projectiles;

namespace Game.Rooms.Traps;

/// <summary>What traps shoot.</summary>
internal static class TrapKit
{
    private const float FlameSec = 1;
    private const float FallSec = 1;
    private const float RockRadius = 0.8f;
    private const int Everybody = 9999;

    private static readonly AnimatorController burning = new AnimatorController().State("Burn", new Clip(FlameSec)
        .Move("Look", Channel.ScaleY, Curves.Points(Ease.OutQuad, (0, 0.2f), (0.15f, 1.1f), (0.8f, 0.95f), (1, 0.1f)))
        .Move("Look", Channel.ScaleX, time => 1 + (0.06f * MathF.Sin(time * MathF.Tau * 6))));

    private static readonly AnimatorController falling = new AnimatorController().State("Fall", new Clip(FallSec + 0.4f)
        .Move("Look", Channel.Y, Curves.Points(Ease.InQuad, (0, 7), (0.7f, 0), (1, 0)))
        .Move("Look", Channel.Angle, Curves.Line(0, 200))
        .Move("Look", Channel.Alpha, Curves.Points(Ease.Linear, (0, 1), (0.72f, 1), (0.75f, 0), (1, 0)))
        .Event(nameof(AMapDamage.AnimationCompleted)));

    public static Entity? Build(string name) => name switch
    {
        "Arrow" => ShotKit.Ball("Trap/Arrow", "dungeon/trap-arrow", 0.12f, new AProjectile { speed = 7, lifeTime = 4, hitNoDamageSec = 0.5f }),
        "Flame" => Flame(),
        "Rock" => Rock(),
        _ => null,
    };

    // It stays where it comes out, and burns whoever walks in.
    private static Entity Flame()
    {
        var flame = ShotKit.Ball("Trap/Flame", "dungeon/flame-jet-fire-2", 0.3f, new AProjectile
        {
            speed = 0,
            lifeTime = FlameSec,
            hitCount = Everybody,
            fixedDirection = true,
            hitNoDamageSec = 0.5f,
        });
        flame.Get<CircleCollider>()!.Offset = new System.Numerics.Vector2(0, 0.3f);
        flame.Add(new Animator { Controller = burning });
        return flame;
    }

    private static Entity Rock()
    {
        var rock = ShotKit.Ball("Trap/Rock", "dungeon/falling-rock", 0.1f, new AMapDamage
        {
            waitSec = FallSec,
            lifeTime = FallSec + 1,
            aimPath = "Aim/Circle",
        });
        rock.Remove(rock.Get<CircleCollider>()!);   // only the blast counts
        rock.Add(new AExplosion { radius = RockRadius, cameraShake = 0.2f, effectPath = "Effect/Concrete_Hit" });
        rock.Add(new Animator { Controller = falling });
        return rock;
    }
}
