using System.Globalization;
using Engine.Animation;
using Engine.Physics;
using Engine.Tweens;
using Game.Fights.Weapons.Arsenal;
using Game.Fights.Weapons.Projectiles;

namespace Game.Rooms.Traps;

/// <summary>Builds the shots of traps.</summary>
internal static class TrapKit
{
    private const string FlameName = "Flame/";
    private const float BurningShare = 0.4f;   // how long a flame burns, as a share of the time between two flames
    private const float RockRadius = 0.8f;
    private const int Everybody = 9999;

    private static readonly AnimatorController burning = new AnimatorController().State("Burn", new Clip(1)
        .Move("Look", Channel.ScaleY, Curves.Points(Ease.OutQuad, (0, 0.2f), (0.15f, 1.1f), (0.8f, 0.95f), (1, 0.1f)))
        .Move("Look", Channel.ScaleX, time => 1 + (0.06f * MathF.Sin(time * MathF.Tau * 6))));

    public static Entity? Build(string name) => name switch
    {
        "Arrow" => ShotKit.Flying("Trap/Arrow", new AProjectile { speed = 7, lifeTime = 4, hitNoDamageSec = 0.5f }, new ShotLook("dungeon/trap-arrow")),
        "Rock" => ShotKit.Falling("Trap/Rock", new Blast(RockRadius, "Effect/Dust_Blast")),
        _ when name.StartsWith(FlameName, StringComparison.Ordinal) => Flame(name, float.Parse(name[FlameName.Length..], CultureInfo.InvariantCulture)),
        _ => null,
    };

    /// <summary>
    /// The key of the template for a trap's shot. Flames burn for a share of the time between two shots, so each rate of fire has a template of its own.
    /// </summary>
    public static string FindKey(string damagePath, int rpm) => damagePath == "Trap/Flame"
        ? string.Create(CultureInfo.InvariantCulture, $"{damagePath}/{BurningShare * 60 / rpm:0.##}")
        : damagePath;

    // A flame that stays where it comes out and burns everybody who walks into it.
    private static Entity Flame(string name, float seconds)
    {
        var flame = ShotKit.Flying("Trap/" + name, new AProjectile
        {
            speed = 0,
            lifeTime = seconds,
            hitCount = Everybody,
            fixedDirection = true,
            hitNoDamageSec = 0.5f,
        }, new ShotLook("dungeon/flame-jet-fire-2"), radius: 0.3f);
        flame.Get<CircleCollider>()!.Offset = new System.Numerics.Vector2(0, 0.3f);
        flame.Add(new Animator { Controller = burning, Speed = 1 / seconds });
        return flame;
    }
}
