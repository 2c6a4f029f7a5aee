using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using static Game.Fights.Effects.EffectParts;

namespace Game.Fights.Effects;

/// <summary>
/// The bits that fly off a character when it is hit, made of the same stuff as the character: bone, iron, jelly. A new stuff needs
/// only a sprite "fx/bit-NAME". The bits are few and disappear quickly, so that they hide nothing.
/// </summary>
internal static class StuffEffects
{
    private static readonly Dictionary<string, Action<Entity, Sprite?>> kinds = new()
    {
        ["Hit"] = static (effect, bit) =>
        {
            Add(effect, Picture("fx/hit-star", seconds: 0.1f, size: (0.6f, 0.8f)));
            Add(effect, Bits(bit, count: 4, speed: (3.5f, 7), life: (0.2f, 0.34f)));
        },
        ["Kill"] = static (effect, bit) =>
        {
            Add(effect, Picture("fx/hit-star", seconds: 0.12f, size: 1.6f));
            var ring = Wave(seconds: 0.2f);
            ring.Size = 0.9f;
            Add(effect, ring);
            var bits = Bits(bit, count: 9, speed: (3.5f, 7), life: (0.3f, 0.5f));
            (bits.Spread, bits.Size) = (360, (0.9f, 1.5f));
            Add(effect, bits);
        },
        ["Land"] = static (effect, bit) =>
        {
            var bits = Bits(bit, count: 18, speed: (3, 7), life: (0.4f, 0.75f));
            (bits.Spread, bits.Size, bits.Radius) = (360, (0.8f, 1.5f), 0.5f);
            Add(effect, bits);
        },
        ["End"] = BossEffects.AddEnd,
    };

    public static IEnumerable<string> Names => Runtime.Current.Sprites.Names().Where(static name => name.StartsWith("fx/bit-", StringComparison.Ordinal))
        .SelectMany(static name => kinds.Keys.Select(kind => $"{kind}_{name["fx/bit-".Length..]}"));

    /// <param name="name">the name of the effect, such as "Hit_bone"</param>
    public static Action<Entity>? Find(string name)
    {
        var words = name.Split('_');
        return words.Length == 2 && kinds.TryGetValue(words[0], out var make) && Runtime.Current.Sprites.Find("fx/bit-" + words[1]) is { } bit
            ? effect => make(effect, bit) : null;
    }

    private static ParticleSystem Bits(Sprite? bit, int count, Between speed, Between life) => new()
    {
        Frames = [bit],
        Burst = count,
        Speed = speed,
        Radius = 0.12f,
        Size = (0.6f, 1.1f),
        Life = life,
        Drag = 2,
        Spread = 110,
        Spin = (-700, 700),
        Pull = new Vector2(0, -11),
        AlphaOverLife = Curves.Still(1),
        SizeOverLife = static age => age < 0.7f ? 1 : (1 - age) / 0.3f,
    };
}
