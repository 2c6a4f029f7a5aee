using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;
using static Game.Fights.Effects.EffectParts;

namespace Game.Fights.Effects;

public static class EffectKit
{
    private static readonly Color jelly = Color.Parse("#ffb3dc");
    private static readonly Color cold = Color.Parse("#6fe9f2");
    private static readonly Color gold = Color.Parse("#ffcf3f");
    private static readonly Vector3 inLid = new(0, 0.4f, 0);
    private static readonly Color good = Color.Parse("#95d84a");

    private static readonly Dictionary<string, Action<Entity>> makers = new()
    {
        ["Skin_Hit"] = effect =>
        {
            Add(effect, Picture("fx/hit-star", seconds: 0.12f, size: (0.7f, 0.9f)));
            Add(effect, Sparks("fx/bullet", count: 5, speed: (2, 4), size: 0.35f));
        },
        ["Critical_Hit"] = effect =>
        {
            AddGlow(effect, size: 0.5f, seconds: 0.15f);
            Add(effect, Picture("fx/hit-star", seconds: 0.16f, size: (1.2f, 1.5f)));
            Add(effect, Sparks("fx/bullet", count: 12, speed: (4, 7), size: 0.5f));
        },
        ["Perfect_Reload"] = effect =>
        {
            AddGlow(effect, size: 0.5f, seconds: 0.25f, good);
            var stars = Sparks("fx/firefly", count: 8, speed: (2, 3.5f), size: 0.7f);
            (stars.Spread, stars.Life) = (360, (0.25f, 0.4f));
            Add(effect, stars);
        },
        ["Shield_Hit"] = effect => Add(effect, Picture("fx/shield-hit", seconds: 0.15f, size: 0.4f)),
        ["Dizzy"] = effect => Add(effect, new ParticleSystem
        {
            Frames = [Find("fx/hit-star")],
            Burst = 4,
            Speed = (0.5f, 1),
            Size = (0.25f, 0.4f),
            Life = (1, 1.6f),
            Spin = 200,
            Pull = new Vector2(0, 0.6f),
        }),
        ["Bubble_Burst"] = effect =>
        {
            Add(effect, Picture("fx/shield-break", seconds: 0.25f, size: (1.6f, 1.8f)));
            Add(effect, Sparks("fx/splash-1", count: 14, speed: (3, 6), size: 0.5f));
        },
        ["Concrete_Hit"] = effect =>
        {
            Add(effect, Picture("fx/sparks-1", seconds: 0.1f, size: (0.5f, 0.7f)));
            Add(effect, Puffs("fx/dust-1", count: 3, speed: (0.3f, 0.9f), size: (0.3f, 0.5f)));
        },
        ["Muzzle"] = effect =>
        {
            Add(effect, Picture("fx/muzzle-flash", seconds: 0.06f, size: (0.8f, 1.1f)));
            AddGlow(effect, size: 0.45f, seconds: 0.09f);
        },
        ["Loading"] = effect =>
        {
            var ball = Picture("fx/bullet-enemy", seconds: 0.3f, size: 1.3f);
            ball.SizeOverLife = Curves.Line(0.2f, 1);
            Add(effect, ball);
        },
        ["Steam"] = effect => Add(effect, Puffs("fx/smoke", count: 5, speed: (1, 2), size: (0.3f, 0.6f))),
        ["Sweat"] = effect => Add(effect, Sparks("fx/splash-1", count: 3, speed: (1.5f, 2.5f), size: 0.25f)),
        ["Thud"] = effect => Add(effect, Puffs("fx/dust-1", count: 8, speed: (1.2f, 2.4f), size: (0.5f, 0.8f))),
        ["Splash"] = effect => Add(effect, Sized(1.2f, Frames(0.3f, "fx/splash-1", "fx/splash-2", "fx/splash-3"))),
        ["Splat"] = effect =>
        {
            var drops = Sparks("fx/snowball", count: 12, speed: (2, 5), size: (0.2f, 0.45f));
            (drops.Color, drops.Spread, drops.Life) = (jelly, 360, (0.25f, 0.45f));
            Add(effect, drops);
        },
        ["Flare"] = effect =>
        {
            AddGlow(effect, size: 0.8f, seconds: 0.3f);
            Add(effect, Frames(0.35f, "fx/fire-1", "fx/fire-2", "fx/fire-3", "fx/fire-4"));
        },
        ["Muzzle_Small"] = effect =>
        {
            Add(effect, Picture("fx/muzzle-small", seconds: 0.045f, size: (0.8f, 1.3f)));   // each flash has a slightly different size
            AddGlow(effect, size: 0.3f, seconds: 0.06f);
        },
        ["Muzzle_Long"] = effect =>
        {
            Add(effect, Picture("fx/muzzle-long", seconds: 0.07f, size: (0.9f, 1.1f)));
            AddGlow(effect, size: 0.6f, seconds: 0.1f);
            Add(effect, Puffs("fx/smoke", count: 2, speed: (0.3f, 0.8f), size: (0.25f, 0.35f)));
        },
        ["Muzzle_Wide"] = effect =>
        {
            Add(effect, Picture("fx/muzzle-wide", seconds: 0.07f, size: (0.9f, 1.1f)));
            AddGlow(effect, size: 0.6f, seconds: 0.1f);
            var sparks = Sparks("fx/bullet", count: 5, speed: (4, 7), size: 0.35f);
            sparks.Spread = 70;
            Add(effect, sparks);
        },
        ["Muzzle_Large"] = effect =>
        {
            Add(effect, Picture("fx/muzzle-flash", seconds: 0.08f, size: (1.4f, 1.7f)));
            AddGlow(effect, size: 0.7f, seconds: 0.12f);
            Add(effect, Puffs("fx/smoke", count: 3, speed: (0.4f, 1), size: (0.3f, 0.45f)));
        },
        ["Muzzle_Spark"] = effect =>
        {
            Add(effect, Sized(0.4f, Frames(0.12f, "fx/shock-1", "fx/shock-2")));
            AddGlow(effect, size: 0.4f, seconds: 0.1f, cold);
        },
        ["Sparkle"] = effect =>
        {
            Add(effect, Picture("fx/hit-star", seconds: 0.12f, size: (1.6f, 2)));
            Add(effect, Sparks("fx/firefly", count: 6, speed: (4, 7), size: 0.9f));
        },
        ["Fizzle"] = effect => Add(effect, Puffs("fx/smoke", count: 1, speed: 0.2f, size: 0.35f)),
        ["Smoke"] = effect => Add(effect, Puffs("fx/smoke", count: 4, speed: (0.5f, 1.3f), size: (0.7f, 1.1f))),
        ["Spawn"] = effect =>
        {
            Add(effect, Frames(0.35f, "fx/portal-1", "fx/portal-2", "fx/portal-3"));
            Add(effect, Puffs("fx/dust-1", count: 5, speed: (0.6f, 1.4f), size: (0.5f, 0.8f)));
        },
        ["Dash"] = effect =>
        {
            var trail = Frames(0.22f, "fx/dash-trail-1", "fx/dash-trail-2", "fx/dash-trail-3");
            (trail.Layer, trail.FacesFlight, trail.Spread) = (SortingLayer.OnGround, true, 0);
            Add(effect, trail);
            Add(effect, Puffs("fx/dust-1", count: 4, speed: (0.4f, 1), size: (0.4f, 0.7f)));
        },
        ["Near_Miss"] = effect => Add(effect, Streak(0.55f)),
        ["Dodge"] = effect =>
        {
            Add(effect, Streak(0.85f));
            Add(effect, Wave(seconds: 0.22f));
        },
        ["Last_Blow"] = effect =>
        {
            AddGlow(effect, size: 1.8f, seconds: 0.3f);
            Add(effect, Sized(1.5f, Wave(seconds: 0.35f)));
            Add(effect, Sparks("fx/hit-star", count: 7, speed: (5, 8), size: (0.3f, 0.5f)));
        },
        ["Step"] = effect => Add(effect, Puffs(RoomTheme.OfRun().NameOf("fx/dust-1"), count: 2, speed: (0.1f, 0.4f), size: (0.25f, 0.4f))),
        ["Pickup"] = effect => Add(effect, Frames(0.2f, "fx/gleam-1", "fx/gleam-2", "fx/gleam-3")),
        ["Gold_Rain"] = effect =>
        {
            var coins = Ring("pickup/gold", count: 14, size: (0.5f, 0.8f));
            (coins.Life, coins.Pull, coins.Drag) = ((0.5f, 0.8f), new Vector2(0, -6), 2);
            AddGlow(effect, size: 1.2f, seconds: 0.25f);
            Add(effect, coins);
        },
        ["Treasure"] = effect =>
        {
            var rays = Picture("fx/fever-sun", seconds: 0.9f, size: 1.1f);
            (rays.SizeOverLife, rays.AlphaOverLife, rays.Spin, rays.FacesFlight) = (Curves.Line(0.4f, 1.3f, Ease.OutCubic), Curves.Line(1, 0), 60, false);
            (rays.Layer, rays.Color) = (SortingLayer.OnGround, gold);
            Add(effect, rays, inLid);
            AddGlow(effect, size: 0.7f, seconds: 0.5f, gold, inLid);
            Add(effect, new ParticleSystem
            {
                Frames = [Find("fx/hit-star")],
                Burst = 14,
                Radius = 0.25f,
                Speed = (3, 6),
                Size = (0.2f, 0.4f),
                Life = (0.4f, 0.8f),
                Drag = 3,
                Spin = (-300, 300),
                Pull = new Vector2(0, -4),
            }, inLid);
        },
        ["Revival"] = effect =>
        {
            AddGlow(effect, size: 1.2f, seconds: 0.6f);
            Add(effect, Frames(0.7f, "fx/level-up-1", "fx/level-up-2", "fx/level-up-3", "fx/level-up-4"));
        },
        ["Bomb_Nuclear"] = effect => AddBlast(effect, "fx/explosion-big-", size: 2.5f, glow: 4),
        ["Heal"] = effect => Add(effect, Frames(0.6f, "fx/heal-1", "fx/heal-2", "fx/heal-3", "fx/heal-4")),
        ["Bomb_Explosion"] = effect => AddBlast(effect, "fx/explosion-big-", size: 0.66f),   // made for a blast with the radius 1; weapons scale it to their own radius
        ["Small_Explosion"] = effect => AddBlast(effect, "fx/explosion-small-", size: 1.3f),
        ["Dust_Blast"] = effect =>
        {
            Add(effect, Wave(seconds: 0.25f));
            Add(effect, Puffs("fx/dust-1", count: 14, speed: (3, 4.5f), size: (0.6f, 1)));
        },
        ["Rock_Blast"] = effect =>
        {
            Add(effect, Wave(seconds: 0.25f));
            Add(effect, Ring("fx/pebble", count: 18, size: (0.4f, 0.9f)));
            Add(effect, Puffs("fx/dust-1", count: 10, speed: (2, 4), size: (0.6f, 1)));
        },
        ["Fire_Blast"] = effect =>
        {
            AddGlow(effect, size: 2.4f, seconds: 0.4f);
            Add(effect, Ring("fx/fire-2", count: 22, size: (0.3f, 0.45f)));
        },
        ["Fire_Rain"] = effect => Add(effect, Ring("fx/fire-2", count: 12, size: (0.3f, 0.45f))),   // without a glow, since many of these appear at once and would be too bright together
        ["Ice_Blast"] = effect =>
        {
            Add(effect, Sized(1.2f, Frames(0.45f, "fx/ice-1", "fx/ice-2", "fx/ice-3", "fx/ice-4")));
            Add(effect, Ring("fx/ice-1", count: 14, size: (0.2f, 0.4f)));
        },
        ["Poison_Blast"] = effect =>
        {
            var fumes = Frames(0.5f, "fx/fumes-1", "fx/fumes-2", "fx/fumes-2", "fx/fumes-3");
            fumes.Layer = SortingLayer.OnGround;   // below all feet, so that whoever stands in the smoke stays visible
            Add(effect, fumes);
        },
        ["Syrup_Blast"] = effect => Add(effect, Splash("syrup")),
        ["Cream_Blast"] = effect => Add(effect, Splash("cream")),
        ["Flour_Blast"] = effect =>
        {
            Add(effect, Wave(seconds: 0.25f));
            Add(effect, Puffs("fx/flour-cloud", count: 14, speed: (2, 4), size: (0.6f, 1)));
        },
        ["Water_Blast"] = effect => Add(effect, Sized(1.1f, Frames(0.4f, "fx/splash-1", "fx/splash-2", "fx/splash-3"))),
        ["Shock_Blast"] = effect => Add(effect, Sized(1.3f, Frames(0.3f, "fx/shock-1", "fx/shock-2", "fx/shock-3", "fx/shock-4"))),
        ["Fx_Ghost_Disappeared"] = effect => Add(effect, Puffs("fx/smoke", count: 6, speed: (0.6f, 1.6f), size: (0.6f, 1))),
    };

    private static readonly AnimatorController breathing = new AnimatorController().State("Breathe", new Clip(1.4f, loops: true)
        .Move("", Channel.ScaleX, static time => 1 + (0.04f * MathF.Sin(time * MathF.Tau)))
        .Move("", Channel.ScaleY, static time => 1 - (0.04f * MathF.Sin(time * MathF.Tau))));

    // The better the grade, the longer the light and the more sparks.
    private static readonly (ItemGrade Grade, float Seconds, int Sparks)[] pillars =
        [(ItemGrade.C, 0.45f, 0), (ItemGrade.B, 0.5f, 4), (ItemGrade.A, 0.6f, 8), (ItemGrade.S, 0.9f, 20), (ItemGrade.SS, 1.2f, 32)];

    private static readonly Dictionary<string, Action<Entity>> all = new(makers.Concat(FeverEffects.Makers).Concat(BossEffects.Makers)
        // The light of finds is in a lower layer, so that it hides neither the item nor the hero.
        .Concat(MakePillars("Summon", SortingLayer.Effect)).Concat(MakePillars("Find", SortingLayer.Default)));

    public static IEnumerable<string> Names => all.Keys.Concat(StuffEffects.Names);

    public static Entity? Build(string name)
    {
        if ((all.GetValueOrDefault(name) ?? StuffEffects.Find(name)) is not { } make)
            return null;
        var effect = new Entity("Effect/" + name);
        effect.Add(new AEffect());
        make(effect);
        return effect;
    }

    public static Entity BuildShell()
    {
        var shell = new Entity("Effect/Shell");
        shell.Add(new SpriteRenderer { Sprite = Find("fx/shell"), Layer = SortingLayer.OnGround });
        shell.Add(new AShell());
        return shell;
    }

    /// <summary>The bubble round a hero whose shield gives bonuses. It stays until it is removed.</summary>
    public static Entity BuildShield()
    {
        var effect = new Entity("Effect/Fx_Shield");
        var bubble = new Entity("Bubble", effect);
        bubble.Transform.LocalPosition = new Vector3(0, 0.4f, 0);
        bubble.Add(new SpriteRenderer { Sprite = Find("fx/shield"), Layer = SortingLayer.Effect });
        bubble.Add(new Animator { Controller = breathing });
        effect.Add(new AEffect());
        return effect;
    }

    private static IEnumerable<KeyValuePair<string, Action<Entity>>> MakePillars(string name, SortingLayer layer) => pillars.Select(pillar =>
        KeyValuePair.Create<string, Action<Entity>>($"{name}_{pillar.Grade}", effect => AddPillar(effect, pillar.Grade, pillar.Seconds, pillar.Sparks, layer)));

    // A pillar of light that shoots up from the floor, with stars flying out of it.
    private static void AddPillar(Entity effect, ItemGrade grade, float seconds, int sparks, SortingLayer layer)
    {
        var pillar = Frames(seconds, $"fx/summon-{grade.ToString().ToLowerInvariant()}");
        pillar.Layer = layer;
        pillar.Spread = 0;
        pillar.FacesFlight = true;
        pillar.Size = 0.7f;
        pillar.SizeOverLife = Curves.Line(0.6f, 1.1f, Ease.OutBack);
        pillar.AlphaOverLife = static age => age < 0.6f ? 1 : (1 - age) / 0.4f;
        Add(effect, pillar, layer == SortingLayer.Default ? new Vector3(0, 0.1f, 0) : default);   // a little farther up the screen, and so drawn behind the item that was found
        if (sparks == 0)
            return;
        Add(effect, new ParticleSystem
        {
            Frames = [Find("fx/hit-star")],
            Burst = sparks,
            Speed = (2, 5),
            Size = (0.15f, 0.35f),
            Life = (seconds * 0.6f, seconds),
            Drag = 3,
            Spin = (-300, 300),
            Pull = new Vector2(0, -4),
        });
    }

    // A splash of a thick liquid, such as syrup. It stays where it falls; only its drops fly on.
    private static ParticleSystem Splash(string kind)
    {
        var splash = Sized(1.2f, Frames(0.5f, $"fx/{kind}-1", $"fx/{kind}-2", $"fx/{kind}-2", $"fx/{kind}-3"));
        (splash.Layer, splash.FacesFlight, splash.Spread) = (SortingLayer.OnGround, true, 0);
        return splash;
    }

    // A short streak of wind behind something fast.
    private static ParticleSystem Streak(float size)
    {
        var streak = Sized(size, Frames(0.16f, "fx/dash-trail-1", "fx/dash-trail-2", "fx/dash-trail-3"));
        (streak.FacesFlight, streak.Spread) = (true, 0);
        return streak;
    }
}
