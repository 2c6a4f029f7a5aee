using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;

namespace Game.Effects;

/// <summary>Builds the short effects of the fight out of particles.</summary>
public static class EffectKit
{
    private static readonly Color warm = Color.Parse("#ff9a3d");

    private static readonly Dictionary<string, Action<Entity>> makers = new()
    {
        ["Skin_Hit"] = effect =>
        {
            Add(effect, Picture("fx/hit-star", seconds: 0.12f, size: (0.7f, 0.9f)));
            Add(effect, Sparks("fx/bullet", count: 5, speed: (2, 4), size: 0.35f));
        },
        ["Concrete_Hit"] = effect =>
        {
            Add(effect, Picture("fx/sparks-1", seconds: 0.1f, size: (0.5f, 0.7f)));
            Add(effect, Puffs("fx/dust-1", count: 3, speed: (0.3f, 0.9f), size: (0.3f, 0.5f)));
        },
        ["Muzzle"] = effect =>
        {
            Add(effect, Picture("fx/muzzle-flash", seconds: 0.06f, size: (0.8f, 1.1f)));
            Add(effect, Glow(size: 0.45f, seconds: 0.09f));
        },
        ["Smoke"] = effect => Add(effect, Puffs("fx/smoke", count: 4, speed: (0.5f, 1.3f), size: (0.7f, 1.1f))),
        ["Spawn"] = effect =>
        {
            Add(effect, Frames(0.35f, "fx/portal-1", "fx/portal-2", "fx/portal-3"));
            Add(effect, Puffs("fx/dust-1", count: 5, speed: (0.6f, 1.4f), size: (0.5f, 0.8f)));
        },
        ["Dash"] = effect =>
        {
            Add(effect, Frames(0.22f, "fx/dash-trail-1", "fx/dash-trail-2", "fx/dash-trail-3"));
            Add(effect, Puffs("fx/dust-1", count: 4, speed: (0.4f, 1), size: (0.4f, 0.7f)));
        },
        ["Pickup"] = effect => Add(effect, Frames(0.25f, "fx/coin-burst-1", "fx/coin-burst-2", "fx/coin-burst-3")),
        ["Revival"] = effect =>
        {
            Add(effect, Glow(size: 1.2f, seconds: 0.6f));
            Add(effect, Frames(0.7f, "fx/level-up-1", "fx/level-up-2", "fx/level-up-3", "fx/level-up-4"));
        },
        ["Bomb_Nuclear"] = effect => AddBlast(effect, "fx/explosion-big-", size: 2.5f),
        ["Heal"] = effect => Add(effect, Frames(0.6f, "fx/heal-1", "fx/heal-2", "fx/heal-3", "fx/heal-4")),
        ["Bomb_Explosion"] = effect => AddBlast(effect, "fx/explosion-", size: 1),
        ["Fx_Ghost_Disappeared"] = effect => Add(effect, Puffs("fx/smoke", count: 6, speed: (0.6f, 1.6f), size: (0.6f, 1))),
    };

    public static IEnumerable<string> Names => makers.Keys;

    /// <param name="name">the part of the key after "Effect/"</param>
    public static Entity? Build(string name)
    {
        if (!makers.TryGetValue(name, out var make))
            return null;
        var effect = new Entity("Effect/" + name);
        effect.Add(new AEffect());
        make(effect);
        return effect;
    }

    private static void Add(Entity effect, ParticleSystem particles) => new Entity("Particles", effect).Add(particles);

    private static void AddBlast(Entity effect, string frames, float size)
    {
        Add(effect, Glow(size: 1.6f * size, seconds: 0.3f));
        var blast = Frames(0.4f, frames + "1", frames + "2", frames + "2", frames + "3", frames + "3");
        blast.Size = size;
        blast.SizeOverLife = Curves.Line(0.8f, 1.15f, Ease.OutQuad);
        blast.AlphaOverLife = static age => age < 0.7f ? 1 : (1 - age) / 0.3f;
        Add(effect, blast);
    }

    private static Sprite? Find(string name) => Runtime.Current.Sprites.Find(name);

    // A single picture that stands still.
    private static ParticleSystem Picture(string sprite, float seconds, Between size) => new()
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

    private static ParticleSystem Frames(float seconds, params string[] frames) => new()
    {
        Frames = [.. frames.Select(Find)],
        Burst = 1,
        Speed = 0,
        Life = seconds,
        AlphaOverLife = Curves.Still(1),
    };

    private static ParticleSystem Sparks(string sprite, int count, Between speed, Between size) => new()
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

    private static ParticleSystem Puffs(string sprite, int count, Between speed, Between size) => new()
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

    private static ParticleSystem Glow(float size, float seconds) => new()
    {
        Frames = [Find("fx/light")],
        Burst = 1,
        Speed = 0,
        Life = seconds,
        Size = size,
        Color = warm.WithAlpha(0.5f),
        Blend = Blend.Added,
        AlphaOverLife = Curves.Line(1, 0),
    };
}
