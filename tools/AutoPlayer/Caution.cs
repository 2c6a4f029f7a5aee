using System.Numerics;
using Engine.Input;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;
using Game.Fights.Weapons.Projectiles;
using Game.Rooms.Traps;

namespace AutoPlayer;

/// <summary>
/// Takes care of where it steps: out of the way of shots, off marks, round lava and spikes, and with a dash where nothing else helps.
/// Like people it sees a danger a moment after it has come, and overlooks some.
/// </summary>
/// <param name="runtime">the game</param>
/// <param name="hands">with which it dashes</param>
/// <param name="seed">for what it overlooks</param>
/// <param name="experience">what it knows of the attacks; null for all</param>
internal sealed class Caution(Runtime runtime, Hands hands, int seed, Experience? experience)
{
    private const float LookSeconds = 0.1f;
    private const float ReactionSeconds = 0.25f;
    private const float Wonder = 0.5f;          // so much longer it looks at what it has never seen
    private const float Overlooked = 0.04f;
    private const float OverlookedInCrowd = 0.3f;   // of what is new and comes together with something else
    private const double CrowdSeconds = 0.5;
    private const float NextMark = 1;           // whatever jumps so far warns of another attack
    private const float Misjudged = 0.4f;       // so much too small it may take what it has never seen
    private const float Body = 0.3f;
    private const float Shot = 0.4f;            // on both sides of its way
    private const float Near = 0.9f;            // to a monster, beyond its own size
    private const float Worth = 3;              // a hit, against the way that it wants to go
    private const float Laziness = 0.35f;       // who has to move does not shoot
    private const float DashAt = 0.55f;
    private const double DashPatience = 0.3;    // so long it waits before it dashes through what is in its way
    private const double Patience = 2;          // and so long when it is out of breath
    private const double RunSeconds = 0.5;
    private const double LongPatience = 5;      // so long it dances round the same place before it runs through everything
    private const double LongRunSeconds = 1.5;
    private const float SamePlace = 2;
    private const int Directions = 12;
    private const int HeroSide = 1;
    private const float Sight = 4;              // for what lies on the floor
    private const double StreamPause = 0.45;    // between two shots of a stream, at most
    private const int StreamLength = 4;         // shots after which one knows it for a stream
    private const float Urge = 0.8f;            // to keep going while one flows

    private static readonly float[] moments = [0.1f, 0.25f, 0.4f, 0.55f, 0.7f, 0.9f];

    private readonly Random luck = new(seed);
    private readonly List<Danger> dangers = [];
    private Dictionary<object, Seen> seen = [], before = [];
    private readonly Queue<double> dashes = [];   // when they will be back
    private (int Shots, double Last, Vector2 Way, float Known) stream;
    private double nextLook, heldSince, runUntil, lastNew;
    private (Vector2 Place, double Since) stay;
    private Vector2 wished, step;
    private bool isDashing;

    /// <summary>The way that it really takes.</summary>
    /// <param name="hero">who walks</param>
    /// <param name="wish">where it would go if nothing hurt; zero to stand and shoot</param>
    /// <param name="courage">from 0 to 1: how little it minds</param>
    /// <param name="knowsFloor">whether that way leads round spikes already</param>
    public Vector2 Choose(APlayer hero, Vector2 wish, float courage = 0, bool knowsFloor = false)
    {
        var now = runtime.Clock.GameTime;
        if (isDashing)
            Dash(hero, now);   // it goes where the hero already turns to
        if (now < runUntil)
            return wish;
        if (now < nextLook && wish == wished)
            return step;
        (nextLook, wished) = (now + LookSeconds, wish);
        Look(now, hero, knowsFloor);
        step = Decide(hero, wish, courage);
        if (wish == Vector2.Zero || Vector2.Dot(step, wish) > 0.2f || IsMarked(BodyOf(hero), wish * hero.HeroStats.MoveSpeed))
            heldSince = now;   // nobody dashes into a mark
        if (wish == Vector2.Zero || Vector2.Distance(BodyOf(hero), stay.Place) > SamePlace)
            stay = (BodyOf(hero), now);
        var isLost = now - stay.Since > LongPatience;
        if (!isLost && now - heldSince < (CanDash(hero, now) ? DashPatience : Patience))
            return step;
        (heldSince, stay.Since, runUntil, isDashing) = (now, now, now + (isLost ? LongRunSeconds : RunSeconds), true);
        return wish;
    }

    /// <summary>The middle of what can be hit.</summary>
    private static Vector2 BodyOf(APlayer hero) => hero.Transform.Position.Flat() + ((CircleCollider)hero.collider2D).Offset;

    private bool CanDash(APlayer hero, double now)
    {
        while (dashes.Count > 0 && dashes.Peek() < now)
            dashes.Dequeue();
        return dashes.Count < hero.HeroStats.DashMax;
    }

    private void Dash(APlayer hero, double now)
    {
        isDashing = false;
        if (!CanDash(hero, now))
            return;
        hands.Press(Key.Space);
        dashes.Enqueue(Math.Max(now, dashes.LastOrDefault()) + hero.HeroStats.DashCooldown);   // one after the other
    }

    private Vector2 Decide(APlayer hero, Vector2 wish, float courage)
    {
        var (here, speed) = (BodyOf(hero), hero.HeroStats.MoveSpeed);
        var urge = stream.Shots >= StreamLength && runtime.Clock.GameTime - stream.Last < StreamPause ? Urge * stream.Known : 0;
        if (urge == 0 && Rate(here, wish * speed) == 0)
            return wish;
        var (best, lowest, hurt) = (wish, float.MaxValue, 0f);
        for (var i = -2; i < Directions; i++)
        {
            var way = i == -2 ? wish : i == -1 ? Vector2.Zero : Ways.Turn(Vector2.UnitX, i * 360f / Directions);
            var danger = Rate(here, way * speed) * (1 - (0.7f * courage));
            var detour = wish == Vector2.Zero ? (way == Vector2.Zero ? 0 : Laziness) : 0.5f * (1 - Vector2.Dot(way, Vector2.Normalize(wish)));
            var flight = way == Vector2.Zero ? urge : urge * (MathF.Abs(Vector2.Dot(way, stream.Way)) + (1 - Vector2.Dot(way, step))) / 4;   // across it, and on
            var cost = (Worth * danger) + detour + flight + (i < 0 || IsFree(hero.Transform.Position.Flat(), way) ? 0 : 1);
            if (cost < lowest - 0.01f)
                (best, lowest, hurt) = (way, cost, danger);
        }
        isDashing = hurt > DashAt && best != Vector2.Zero;
        return best;
    }

    private bool IsFree(Vector2 here, Vector2 way) =>
        runtime.Navigation.FindNearest(here + (0.5f * way), 0.1f, out _) && runtime.Navigation.FindNearest(here + way, 0.1f, out _);

    private bool IsMarked(Vector2 here, Vector2 velocity) =>
        dangers.Exists(danger => danger.From > 0 && Array.Exists(moments, moment => danger.Reaches(here + (velocity * moment), moment)));

    private float Rate(Vector2 here, Vector2 velocity)
    {
        var sum = 0f;
        foreach (var danger in dangers)
        {
            var (worst, inside) = (0f, 0);
            foreach (var moment in moments)
            {
                if (moment >= danger.From && danger.Reaches(here + (velocity * moment), moment) && !IsCovered(danger, here + (velocity * moment)))
                    (worst, inside) = (MathF.Max(worst, danger.Weight * (danger.From > 0 ? 0.4f + moment : 1.2f - moment)), inside + 1);
            }
            var depth = danger.IsPool && inside == moments.Length ? danger.Depth(here + (velocity * moments[^1]), moments[^1]) : 0;
            sum += worst * (danger.IsPool ? ((float)inside / moments.Length) + depth : 1);   // whoever stands in it wants the shortest way out, however far that is
        }
        return sum;
    }

    private bool IsCovered(in Danger danger, Vector2 there) => danger.IsStopped
        && runtime.Physics.Raycast(danger.Place, there - danger.Place, Vector2.Distance(there, danger.Place), CollisionLayers.WallMask, out _);

    private void Look(double now, APlayer hero, bool knowsFloor)
    {
        var here = BodyOf(hero);
        (seen, before) = (before, seen);
        seen.Clear();
        dangers.Clear();
        foreach (var thing in runtime.Scenes.FindAll<SceneObject>())
        {
            switch (thing)
            {
                case AProjectileParabola:
                    break;   // passes over everybody; where it comes down it has a mark
                case ADamage shot when shot.GetSide() != HeroSide:
                    Add(shot, shot.GetVelocity().Flat(), shot switch { AAreaDamage pool => pool.Entity.Get<CircleCollider>()?.Radius ?? 0.7f, AProjectileThrow => 1, _ => 0.25f }, 1);   // a bomb has its circle with it
                    break;
                case AAim { IsHarmless: false } mark:
                    AddMark(mark, now);
                    break;
                case AMonster monster when monster.IsFighting():
                    Add(monster, monster.GetVelocity().Flat(), monster.GetRadius() + Near, Fighter.IsHandToHand(hero) ? 0.04f : 0.12f);
                    break;
                case ATrapSaw { collider.Enabled: true } saw:
                    Add(saw, null, 0.5f, 1);
                    break;
                case ATrapSpike { trigger.Entity.ActiveSelf: true } spikes when !knowsFloor:
                    Add(spikes, Vector2.Zero, 0.4f, spikes.points.Entity.ActiveSelf ? 1 : 0.5f);
                    break;
                case ALava lava:
                    AddLava(lava, here);
                    break;
            }
        }

        void Add(SceneObject thing, Vector2? flight, float radius, float weight)
        {
            var place = (thing is AMonster monster ? monster.GetPosition() : thing.Transform.Position).Flat();
            if (!before.ContainsKey(thing) && thing is ADamage && flight is { } way && way != Vector2.Zero)
                Follow(place, Vector2.Normalize(way), here, now, thing);
            if (Notice(thing, place, now, out var moved) is { } size)
                dangers.Add(new Danger(place, flight ?? moved, Vector2.Zero, Body + (size * radius), 0, weight, thing is ADamage and not AAreaDamage && KnowsCover(thing), thing is AAreaDamage));
        }
    }

    // Shots that come one after another to where it stands will go on: whoever knows that keeps going.
    private void Follow(Vector2 from, Vector2 way, Vector2 here, double now, SceneObject shot)
    {
        const float AimedAt = 1;
        var there = here - from;
        if (Vector2.Distance(there, way * MathF.Max(0, Vector2.Dot(there, way))) > AimedAt)
            return;
        var known = experience?.Knows(NameOf(shot)) ?? 1;
        stream = now - stream.Last > StreamPause ? (1, now, way, known) : (stream.Shots + (now > stream.Last ? 1 : 0), now, way, known);
    }

    private void AddLava(ALava lava, Vector2 here)
    {
        foreach (var field in lava.Entity.Components.OfType<BoxCollider>())
        {
            var place = lava.Transform.Position.Flat() + field.Offset;
            if (Vector2.Distance(place, here) < Sight)
                dangers.Add(new Danger(place, Vector2.Zero, Vector2.Zero, Body + 0.4f, 0, 1));
        }
    }

    private void AddMark(AAim mark, double now)
    {
        var place = mark.Transform.Position.Flat();
        if (Notice(mark, place, now, out var flight) is not { } judged)
            return;
        var size = judged * mark.Size;
        var ahead = Ways.Turn(Vector2.UnitX, mark.Transform.Angle) * size;
        switch (mark.Shape)
        {
            case AimShape.Line:
                dangers.Add(new Danger(place, Vector2.Zero, ahead, Body + (mark.Width > 0 ? mark.Width / 2 : Shot), 0.2f, 1));
                break;
            case AimShape.Cross:
                dangers.Add(new Danger(place - ahead, Vector2.Zero, 2 * ahead, Body + Shot, 0.2f, 1));
                dangers.Add(new Danger(place - Ways.Turn(ahead, 90), Vector2.Zero, 2 * Ways.Turn(ahead, 90), Body + Shot, 0.2f, 1));
                break;
            case AimShape.Fan:   // nobody leaves all of it in time
                dangers.Add(new Danger(place, Vector2.Zero, 0.22f * ahead, Body + (0.15f * size), 0.2f, 1));
                break;
            case AimShape.Cone:
                dangers.Add(new Danger(place, Vector2.Zero, 0.6f * ahead, Body + (0.4f * size), 0.2f, 1));
                break;
            default:
                dangers.Add(new Danger(place, flight, Vector2.Zero, Body + size, 0.2f, 1, IsPool: true));   // it may roll on
                break;
        }
    }

    /// <summary>How large it seems, against what it is; null as long as it is not seen.</summary>
    private float? Notice(SceneObject thing, Vector2 place, double now, out Vector2 flight)
    {
        if (!before.TryGetValue(thing, out var known) || (thing is AAim && Vector2.Distance(place, known.Place) > NextMark))
            known = See(thing, place, now);
        flight = (place - known.Place) / LookSeconds;
        seen[thing] = known with { Place = place };
        return now >= known.From ? known.Size : null;
    }

    private Seen See(SceneObject thing, Vector2 place, double now)
    {
        var strange = 1 - (experience?.Meet(NameOf(thing), now) ?? 1);
        var isAlone = now - lastNew > CrowdSeconds;
        lastNew = now;
        var chance = luck.NextSingle();
        var isOverlooked = chance < Overlooked + (isAlone ? 0 : strange * OverlookedInCrowd);
        return new Seen(isOverlooked ? double.MaxValue : now + ReactionSeconds + (strange * Wonder), place, 1 - (strange * Misjudged * chance));
    }

    // Who meets something for the first times runs from it, and does not think of going behind a pillar.
    private bool KnowsCover(SceneObject thing) => (experience?.Knows(NameOf(thing)) ?? 1) >= 0.5f;

    // What follows the name of its template is its number.
    private static string NameOf(SceneObject thing) => thing.Entity.Name.Split('_')[0];

    /// <summary>Something that it has seen.</summary>
    /// <param name="From">when it understands what that is</param>
    /// <param name="Place">where it was at the last look</param>
    /// <param name="Size">against the real one</param>
    private readonly record struct Seen(double From, Vector2 Place, float Size);

    /// <summary>A circle, or a line as wide as one, that moves and hurts from a moment on; walls may stop it.</summary>
    private readonly record struct Danger(Vector2 Place, Vector2 Flight, Vector2 Length, float Radius, float From, float Weight, bool IsStopped = false, bool IsPool = false)
    {
        public bool Reaches(Vector2 there, float moment)
        {
            var way = there - Place - (Flight * moment);
            var along = Length == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(way, Length) / Length.LengthSquared(), 0, 1);
            return (way - (along * Length)).LengthSquared() < Radius * Radius;
        }

        /// <summary>1 in the middle of a circle, 0 at its edge.</summary>
        public float Depth(Vector2 there, float moment) => 1 - (Vector2.Distance(there, Place + (Flight * moment)) / Radius);
    }
}
