/*
 * Builds the particle systems that fight effects are made of and hangs them on an effect's entity.
 * The factory methods look up their sprites in the running game's collection and return a
 * configured system that is not yet attached, so a caller can still change its properties. Add
 * then puts it on a child entity. AddGlow and AddBlast do both steps for light and for explosions.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;

namespace Game.Fights.Effects;

internal static class EffectParts
{
    private const float SootShare = 0.75f;   // the width of the soot, as a part of the blast's width
    private const int OnFloor = 9;   // the drawing order of marks on the floor: above all other things that lie there

    public static readonly Color Warm = Color.Parse("#ff9a3d");

    /// <summary>
    /// Gives the particles a child entity of their own, so that parts of one effect can sit at
    /// different places. The place is relative to the effect, and without one they sit at its
    /// origin.
    /// </summary>
    public static void Add(Entity effect, ParticleSystem particles, Vector3 place = default)
    {
        var entity = new Entity("Particles", effect);
        entity.Transform.LocalPosition = place;
        entity.Add(particles);
    }

    /// <summary>Adds a flash in front of everything, and its light on the floor.</summary>
    public static void AddGlow(Entity effect, float size, float seconds, Color? color = null, Vector3 place = default)
    {
        Add(effect, Glow(size, seconds, (color ?? Warm).WithAlpha(0.5f)), place);
        // The light on the floor is wider, fainter and lasts longer than the flash: size 2 for 0.4
        // seconds becomes size 5 for 0.6 seconds.
        var shine = Glow(size * 2.5f, seconds * 1.5f, (color ?? Warm).WithAlpha(0.35f));
        shine.Layer = SortingLayer.Glow;
        Add(effect, shine, place);
    }

    /// <summary>
    /// Takes the beginning of a sprite name and appends the frame numbers 1 to 3, and 4 if that
    /// sprite exists.
    /// </summary>
    public static void AddBlast(Entity effect, string frames, float size, float glow = 1.5f)
    {
        AddGlow(effect, glow, seconds: 0.3f);
        // Without a fourth drawing the third is repeated, so the list below has five entries
        // either way.
        var smoke = frames + (Runtime.Current.Sprites.Has(frames + "4") ? "4" : "3");
        var blast = Frames(0.4f, frames + "1", frames + "2", frames + "2", frames + "3", smoke);
        blast.Size = size;
        blast.SizeOverLife = Curves.Line(0.8f, 1.15f, Ease.OutQuad);
        // Opaque until 0.6 of the life, then a straight fade: 0.5 at age 0.8 and 0 at age 1.
        blast.AlphaOverLife = static age => age < 0.6f ? 1 : (1 - age) / 0.4f;
        Add(effect, blast);
        // Dividing by the soot's own width makes the result independent of how large either
        // picture is. With size 1, a blast 2 wide and soot 3 wide, this gives 0.75 * 2 / 3 = 0.5,
        // so the mark is 1.5 wide.
        var soot = Picture("fx/soot", seconds: 2.5f, size: SootShare * size * Width(frames + "2") / Width("fx/soot"));
        (soot.Layer, soot.Order, soot.FacesFlight) = (SortingLayer.Ground, OnFloor, false);
        soot.AlphaOverLife = static age => age < 0.6f ? 1 : (1 - age) / 0.4f;
        Add(effect, soot);
    }

    public static Sprite? Find(string name) => Runtime.Current.Sprites.Find(name);

    // A single picture that does not move.
    public static ParticleSystem Picture(string sprite, float seconds, Between size) => new()
    {
        Frames = [Find(sprite)],
        Burst = 1,
        Speed = 0,
        Life = seconds,
        Size = size,
        FacesFlight = true,
        Spread = 0,
        AlphaOverLife = Curves.Still(1),
    };

    /// <summary>
    /// Sets no size, unlike Picture; callers set it afterwards or wrap the call in Sized.
    /// </summary>
    public static ParticleSystem Frames(float seconds, params string[] frames) => new()
    {
        Frames = [.. frames.Select(Find)],
        Burst = 1,
        Speed = 0,
        Life = seconds,
        AlphaOverLife = Curves.Still(1),
    };

    /// <summary>
    /// Changes the given system and returns the same one, so that it fits inside a call of Add.
    /// </summary>
    public static ParticleSystem Sized(float size, ParticleSystem particles)
    {
        particles.Size = size;
        return particles;
    }

    public static ParticleSystem Sparks(string sprite, int count, Between speed, Between size) => new()
    {
        Frames = [Find(sprite)],
        Burst = count,
        Speed = speed,
        Size = size,
        Life = (0.12f, 0.25f),
        Drag = 6,
        FacesFlight = true,
        Spread = 140,
    };

    // A wave that runs over the floor as far as the blast reaches.
    public static ParticleSystem Wave(float seconds) => new()
    {
        Frames = [Find("fx/wave")],
        Burst = 1,
        Speed = 0,
        Life = seconds,
        SizeOverLife = Curves.Line(0.3f, 1.05f, Ease.OutQuad),
        AlphaOverLife = Curves.Line(0.8f, 0),
    };

    // Particles that fly outwards to the edge of the blast.
    public static ParticleSystem Ring(string sprite, int count, Between size) => new()
    {
        Frames = [Find(sprite)],
        Burst = count,
        Speed = (2.6f, 3),
        Size = size,
        Life = (0.4f, 0.5f),
        Drag = 1,
        Spin = 200,
    };

    public static ParticleSystem Puffs(string sprite, int count, Between speed, Between size) => new()
    {
        Frames = [Find(sprite)],
        Burst = count,
        Speed = speed,
        Size = size,
        Life = (0.3f, 0.55f),
        Drag = 4,
        Radius = 0.1f,
        Pull = new Vector2(0, 0.8f),
        SizeOverLife = Curves.Line(0.7f, 1.2f, Ease.OutQuad),
    };

    private static ParticleSystem Glow(float size, float seconds, Color color) => new()
    {
        Frames = [Find("fx/light")],
        Burst = 1,
        Speed = 0,
        Life = seconds,
        Size = size,
        Color = color,
        Blend = Blend.Added,
        AlphaOverLife = Curves.Line(1, 0),
    };

    /// <summary>
    /// A missing sprite counts as 1 wide, which keeps the soot's size in AddBlast computable.
    /// </summary>
    private static float Width(string sprite) => Find(sprite)?.Size.X ?? 1;
}
