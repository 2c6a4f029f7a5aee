using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using static Game.Fights.Effects.EffectParts;

namespace Game.Fights.Effects;

/// <summary>The effects of bosses: what surrounds an angry boss, and its death.</summary>
internal static class BossEffects
{
    private static readonly Color gold = Color.Parse("#ffcf3f");

    public static readonly Dictionary<string, Action<Entity>> Makers = new()
    {
        ["Rage"] = effect =>
        {
            AddGlow(effect, size: 3.2f, seconds: 0.5f);
            var ring = Wave(seconds: 0.5f);
            (ring.Size, ring.Color, ring.Layer) = (3.4f, Color.Parse("#ff7a2e"), SortingLayer.OnGround);
            Add(effect, ring);
            var steam = Puffs("fx/smoke", count: 12, speed: (2.5f, 5), size: (0.6f, 1));
            Add(effect, steam);
        },
    };

    /// <summary>Adds rays of light, then a rain of pieces of what the boss was made of.</summary>
    public static void AddEnd(Entity effect, Sprite? bit)
    {
        var rays = Picture("fx/fever-sun", seconds: 1, size: 2.6f);
        (rays.SizeOverLife, rays.AlphaOverLife, rays.Spin, rays.FacesFlight) = (Curves.Line(0.4f, 1.5f), Curves.Points((0, 0.9f), (0.4f, 0.7f), (1, 0)), 40, false);
        (rays.Layer, rays.Color) = (SortingLayer.OnGround, gold);
        Add(effect, rays);
        AddBlast(effect, "fx/explosion-big-", size: 1.6f, glow: 6);
        Add(effect, new ParticleSystem
        {
            Frames = [bit],
            Burst = 34,
            Radius = 0.6f,
            Speed = (3, 8),
            Drag = 1.4f,
            Size = (0.9f, 1.9f),
            Life = (0.7f, 1.3f),
            Spin = (-500, 500),
            Pull = new Vector2(0, -5),
            AlphaOverLife = static age => age < 0.8f ? 1 : (1 - age) * 5,
        });
    }

    /// <summary>Adds what rises from the head of an angry boss for the rest of the fight, such as steam.</summary>
    /// <param name="top">the boss's head</param>
    /// <param name="name">the name of the boss's drawing</param>
    /// <param name="width">the width of the drawing, in world units</param>
    public static void AddFumes(Entity top, string name, float width)
    {
        var (sprite, rate, size) = name switch
        {
            "wax-king" => ("fx/fire-2", 9, 0.5f),
            "mole-baron" => ("fx/smoke", 7, 0.6f),
            "honey-queen" => ("fx/bit-honey", 8, 0.7f),
            "melting-pot" => ("fx/bit-ember", 10, 0.9f),
            _ => ("fx/smoke", 9, 1.1f),
        };
        top.Add(new ParticleSystem
        {
            Frames = [Find(sprite)],
            Burst = 0,
            Rate = rate,
            Radius = 0.22f * width,
            Speed = (0.2f, 0.6f),
            Drag = 1,
            Size = (0.6f * size, size),
            Life = (0.5f, 0.9f),
            Pull = new Vector2(0, 3),
            Follows = true,
            SizeOverLife = Curves.Line(1, 0.4f),
        });
    }
}
