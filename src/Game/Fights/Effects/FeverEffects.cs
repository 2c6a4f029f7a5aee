using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Game.Fights.Characters.Heroes;
using static Game.Fights.Effects.EffectParts;

namespace Game.Fights.Effects;

/// <summary>The flames round a hero in a fever, and the impacts of the fever weapons.</summary>
internal static class FeverEffects
{
    private static readonly Color hot = Color.Parse("#ffcf3f");
    private static readonly Color sea = Color.Parse("#6fe9f2");
    private static readonly Color candy = Color.Parse("#ff63b6");
    private static readonly Color night = Color.Parse("#a05cf0");

    // The colours of the flames from the middle to the edge, then that of the glow. They match the fever weapon of each job.
    private const string Fire = "fffbd6 fff3a8 ffcf3f ff9a3d ff7a2e e08a26 d43b3b";

    private static readonly Dictionary<HeroJob, string> fires = new()
    {
        [HeroJob.Assault] = Fire,
        [HeroJob.Scout] = "ffffff f0e2ff d9bcff a05cf0 a05cf0 6230b0 6230b0",
        [HeroJob.Operator] = "ffffff ffe2f3 ffb3dd ff63b6 ff63b6 c43a9e c43a9e",
        [HeroJob.Defender] = "ffffff e6ffff a5f4f8 6fe9f2 6fe9f2 2a9fc9 2a9fc9",
        [HeroJob.Sharpshooter] = "ffffff f0ffd6 d2f7a0 95d84a 95d84a 459a4c 459a4c",
    };

    private static readonly Curve openAndShut = Curves.Points((0, 0.2f), (0.14f, 1.15f), (0.25f, 1), (0.8f, 0.9f), (1, 0));

    public static readonly Dictionary<string, Action<Entity>> Makers = new()
    {
        // A black hole that pulls in the floor and the things that lie on it.
        ["Hole"] = effect =>
        {
            const float Seconds = 0.75f;
            new Entity("Whirl", effect).Add(new Whirl { Radius = 2.3f, Seconds = Seconds, DepthOverLife = openAndShut });
            AddGlow(effect, size: 1, Seconds, night);
            Add(effect, new ParticleSystem
            {
                Frames = [Find("fx/pebble")],
                Burst = 6,
                Rate = 26,
                Seconds = 0.4f,
                Gathers = true,
                Radius = 1.6f,
                Speed = (4.5f, 6),
                Drag = 0,
                Size = (0.7f, 1.3f),
                Life = (0.24f, 0.3f),
                Spin = 500,
                SizeOverLife = Curves.Line(1, 0.2f),
                AlphaOverLife = Curves.Still(1),
            });
            Add(effect, Closing(Picture("fx/black-hole-arms", Seconds, size: 1.2f), spin: 560));
            Add(effect, Closing(Picture("fx/black-hole", Seconds, size: 1.4f), spin: 0));
        },

        // The burnt track that the laser leaves. Dust rises from it after the light has gone.
        ["Lane"] = effect =>
        {
            var mark = Picture("fx/scorch", seconds: 1.3f, size: (0.8f, 1.1f));
            (mark.Layer, mark.AlphaOverLife) = (SortingLayer.Glow, static age => age < 0.4f ? 1 : (1 - age) / 0.6f);
            Add(effect, mark);
            Add(effect, Late(Puffs("fx/dust-1", count: 3, speed: (0.5f, 1.4f), size: (0.6f, 1)), "fx/dust-1", "fx/dust-2", "fx/dust-3"));
            var embers = Sparks("fx/bullet", count: 3, speed: (1.5f, 4), size: (0.3f, 0.5f));
            (embers.Spread, embers.Life) = (360, (0.3f, 0.6f));
            Add(effect, embers);
        },
        ["Muzzle_Lane"] = effect =>
        {
            AddGlow(effect, size: 2.2f, seconds: 0.3f, hot);
            var shock = Wave(seconds: 0.22f);
            (shock.Color, shock.Size) = (hot, 1.4f);
            Add(effect, shock);
            Add(effect, Puffs("fx/smoke", count: 4, speed: (1, 2), size: (0.4f, 0.7f)));
        },

        // Arms come out of the floor all round, slap it and disappear. Made for a blast with the radius 1.
        ["Tentacles"] = effect =>
        {
            const int Arms = 9;
            var wave = Wave(seconds: 0.4f);
            (wave.Color, wave.Layer) = (sea, SortingLayer.OnGround);
            Add(effect, wave);
            for (var i = 0; i < Arms; i++)
            {
                var way = Vector3.UnitX.Turned((360f * i / Arms) + 10) * (i % 2 == 0 ? 0.72f : 0.42f);
                var side = way.X < 0 ? "b" : "a";   // chooses the drawing in which the arm curls outwards
                string[] frames = [$"fx/tentacle-{side}-1", $"fx/tentacle-{side}-2", $"fx/tentacle-{side}-3", $"fx/tentacle-{side}-3", $"fx/tentacle-{side}-4", $"fx/tentacle-{side}-1"];
                var arm = Frames(0.44f + (0.05f * (i % 3)), frames);
                (arm.Size, arm.Layer) = ((0.22f, 0.29f), SortingLayer.Effect);
                Add(effect, arm, way);
            }
            Add(effect, Puffs("fx/splash-1", count: 8, speed: (1.8f, 3), size: (0.1f, 0.16f)));
        },

        // A small volcano that grows, erupts and sinks. It is no higher than a monster, or nobody would see who is behind it.
        ["Eruption"] = effect =>
        {
            AddGlow(effect, size: 2.4f, seconds: 0.5f);
            var wave = Wave(seconds: 0.3f);
            wave.Color = hot;
            Add(effect, wave);
            Add(effect, Sized(0.3f, Frames(0.12f, "fx/explosion-big-1")));
            var drops = Ring("fx/lava-drop", count: 12, size: (0.5f, 1));
            (drops.Pull, drops.Life, drops.Speed) = (new Vector2(0, -5), (0.5f, 0.75f), (1.6f, 3));
            Add(effect, drops);
            var mountain = Frames(0.7f, "fx/volcano-1", "fx/volcano-2", "fx/volcano-3", "fx/volcano-3", "fx/volcano-3", "fx/volcano-2", "fx/volcano-4", "fx/volcano-1");
            (mountain.Size, mountain.Order) = (0.5f, 1);
            Add(effect, mountain, new Vector3(0, -0.2f, 0));
            Add(effect, Late(Puffs("fx/smoke", count: 3, speed: (0.4f, 1), size: (0.3f, 0.5f)), "fx/smoke"), new Vector3(0, 0.4f, 0));
        },

        // The teddy bear bursts, and its smile is the last to disappear.
        ["Teddy_Blast"] = effect =>
        {
            AddGlow(effect, size: 2, seconds: 0.4f, candy);
            var wave = Wave(seconds: 0.3f);
            wave.Color = candy;
            Add(effect, wave);
            var tufts = Ring("fx/stuffing", count: 12, size: (0.4f, 0.8f));
            (tufts.Pull, tufts.Life) = (new Vector2(0, -3), (0.5f, 0.8f));
            Add(effect, tufts);
            var head = Frames(0.6f, "fx/teddy-blast-1", "fx/teddy-blast-2", "fx/teddy-blast-2", "fx/teddy-blast-2", "fx/teddy-blast-3", "fx/teddy-blast-3");
            head.SizeOverLife = Curves.Points((0, 0.7f), (0.25f, 1.12f), (0.45f, 1), (1, 1.2f));
            head.AlphaOverLife = static age => age < 0.75f ? 1 : (1 - age) * 4;
            Add(effect, head);
        },
    };

    public static void Register(Assets assets)
    {
        foreach (var (job, colors) in fires)
        {
            Runtime.Current.Sprites.AddLook($"fever-{job}", Fire, colors);
            assets.AddTemplate($"Effect/Fever/{job}", () => Build(job));
        }
    }

    // Lets a hero burn as long as the fever lasts, with a burst at the beginning and at the end.
    private static Entity Build(HeroJob job)
    {
        var colors = fires[job].Split(' ');
        var (light, warm) = (Color.Parse("#" + colors[2]), Color.Parse("#" + colors[3]));
        string Dyed(string sprite) => $"{sprite}@fever-{job}";
        var effect = new Entity($"Effect/Fever/{job}");
        var chest = new Vector3(0, 0.45f, 0);
        var (start, doing, end) = (new Entity("Start", effect), new Entity("Doing", effect), new Entity("End", effect));
        var gathering = Ring(Dyed("fx/bullet"), count: 16, size: (0.5f, 0.9f));   // first light gathers at the hero, then the fire breaks out
        (gathering.Gathers, gathering.Radius, gathering.Speed, gathering.Drag) = (true, 2, 9, 0);
        (gathering.Life, gathering.Spin, gathering.FacesFlight, gathering.AlphaOverLife) = (0.2f, 0, true, Curves.Still(1));
        Add(start, gathering, chest);
        var ring = Wave(seconds: 0.4f);
        (ring.Layer, ring.Color, ring.Size) = (SortingLayer.OnGround, light, 2.6f);
        Add(start, ring);
        Add(start, Frames(0.6f, Dyed("fx/level-up-1"), Dyed("fx/level-up-2"), Dyed("fx/level-up-3"), Dyed("fx/level-up-4")));
        AddGlow(start, size: 2.6f, seconds: 0.5f, warm, chest);
        var sun = Picture(Dyed("fx/fever-sun"), seconds: 2, size: 1);
        (sun.Rate, sun.Spin, sun.FacesFlight, sun.Layer) = (1, 60, false, SortingLayer.Glow);
        sun.AlphaOverLife = static age => 0.55f * MathF.Min(1, 4 * MathF.Min(age, 1 - age));
        Add(doing, sun);
        var behind = new Entity("Behind", doing);   // a little higher on the screen than the hero, so that these flames are drawn behind him
        behind.Transform.LocalPosition = chest;
        Add(behind, new ParticleSystem
        {
            Frames = [.. new[] { "fx/fire-1", "fx/fire-2", "fx/fire-3", "fx/fire-4" }.Select(fire => Find(Dyed(fire)))],
            Layer = SortingLayer.Default,
            Burst = 6,
            Rate = 34,
            Radius = 0.36f,
            Speed = 0,
            Size = (1.1f, 1.8f),
            Life = (0.25f, 0.45f),
            Pull = new Vector2(0, 6),
        });
        Add(doing, new ParticleSystem
        {
            Frames = [Find("fx/light")],
            Layer = SortingLayer.Glow,
            Burst = 1,
            Rate = 12,
            Speed = 0,
            Size = (0.9f, 1.1f),
            Life = 0.25f,
            Color = warm.WithAlpha(0.25f),
            Blend = Blend.Added,
        });
        Add(doing, new ParticleSystem
        {
            Frames = [Find(Dyed("fx/bullet"))],
            Burst = 0,
            Rate = 14,
            Radius = 0.4f,
            Speed = (0.6f, 1.4f),
            Size = 0.3f,
            Life = (0.4f, 0.8f),
            Pull = new Vector2(0, 4),
            FacesFlight = true,
        });
        var last = Ring(Dyed("fx/fire-2"), count: 16, size: (0.45f, 0.65f));   // at the end the fire leaves the hero in a ring, and some smoke remains
        (last.Speed, last.Drag, last.Layer, last.SizeOverLife) = (7, 4, SortingLayer.OnGround, Curves.Line(1, 0.3f));
        Add(end, last, chest);
        var gone = Wave(seconds: 0.35f);
        (gone.Layer, gone.Color, gone.Size) = (SortingLayer.OnGround, warm, 1.5f);
        Add(end, gone);
        var sigh = Puffs("fx/smoke", count: 5, speed: (0.2f, 0.5f), size: (0.4f, 0.6f));
        (sigh.Life, sigh.Pull) = ((0.6f, 1.2f), new Vector2(0, 2));
        Add(end, sigh, new Vector3(0, 0.8f, 0));
        foreach (var fire in effect.GetAllInChildren<ParticleSystem>(includeInactive: true))
            fire.Follows = true;   // the flames stay with the hero while he runs
        effect.Add(new AFeverEffect { start = start, doing = doing, end = end });
        return effect;
    }

    private static ParticleSystem Closing(ParticleSystem hole, float spin)
    {
        (hole.SizeOverLife, hole.Spin, hole.FacesFlight) = (openAndShut, spin, false);
        return hole;
    }

    // Particles that stay invisible in the first part of their life, for what comes after a flash.
    private static ParticleSystem Late(ParticleSystem particles, params string[] frames)
    {
        particles.Frames = [null, null, .. frames.Select(Find)];
        particles.Life = (0.9f, 1.3f);
        particles.Drag = 2;
        return particles;
    }
}
