using System.Numerics;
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
/// Keeps the computer player out of danger: it dodges shots, leaves marked areas, walks around lava and spikes, and dashes when nothing
/// else helps. Like a person it sees a danger a moment late, and overlooks some.
/// </summary>
/// <param name="runtime">runs the game</param>
/// <param name="hands">presses the key for a dash</param>
/// <param name="seed">decides what is overlooked</param>
/// <param name="experience">what the player knows of the attacks; null when he knows them all</param>
internal sealed class Caution(Runtime runtime, Hands hands, int seed, Experience? experience)
{
    private const float LookSeconds = 0.1f;
    private const float ReactionSeconds = 0.25f;
    private const float Wonder = 0.5f;          // the longer look at an unknown attack
    private const float Overlooked = 0.04f;
    private const float OverlookedInCrowd = 0.3f;   // the chance to overlook an unknown attack that comes together with others
    private const double CrowdSeconds = 0.5;
    private const float NextMark = 1;           // a mark that jumps this far belongs to another attack
    private const float Misjudged = 0.4f;       // the most by which the size of an unknown attack is underestimated
    private const float Body = 0.3f;
    private const float Shot = 0.4f;            // distance to keep on both sides of a shot's path
    private const float Near = 0.9f;            // distance to keep from a monster, beyond its own size
    private const float Worth = 3;              // the weight of a hit, compared with a detour
    private const float Laziness = 0.35f;       // the weight of moving at all, because the hero shoots only while he stands
    private const float DashAt = 0.55f;
    private const double DashPatience = 0.3;    // seconds before a dash through something in the way
    private const double Patience = 2;          // the same while few dashes are left
    private const double RunSeconds = 0.5;
    private const double LongPatience = 5;      // seconds of dodging at the same place before running through everything
    private const double LongRunSeconds = 1.5;
    private const float SamePlace = 2;
    private const int Directions = 12;
    private const int HeroSide = 1;
    private const float Sight = 4;              // how far off the player notices dangers on the floor
    private const double StreamPause = 0.45;    // the longest pause between two shots of a stream
    private const int StreamLength = 4;         // shots after which a stream is recognised
    private const float Urge = 0.8f;            // the weight of keeping moving during a stream

    private static readonly float[] moments = [0.1f, 0.25f, 0.4f, 0.55f, 0.7f, 0.9f];

    private readonly Random luck = new(seed);
    private readonly List<Danger> dangers = [];
    private Dictionary<object, Seen> seen = [], before = [];
    private readonly Queue<double> dashes = [];   // when each used dash is available again
    private (int Shots, double Last, Vector2 Way, float Known) stream;
    private double nextLook, heldSince, runUntil, lastNew;
    private (Vector2 Place, double Since) stay;
    private Vector2 wished, step;
    private bool isDashing;

    /// <summary>Chooses the direction in which to walk.</summary>
    /// <param name="hero">the hero who walks</param>
    /// <param name="wish">the direction without any danger; zero to stand and shoot</param>
    /// <param name="courage">from 0 to 1: how little a danger counts</param>
    /// <param name="knowsFloor">whether that direction already leads around spikes</param>
    public Vector2 Choose(APlayer hero, Vector2 wish, float courage = 0, bool knowsFloor = false)
    {
        var now = runtime.Clock.GameTime;
        if (isDashing)
            Dash(hero, now);   // a dash goes in the direction in which the hero is already turning
        if (now < runUntil)
            return wish;
        if (now < nextLook && wish == wished)
            return step;
        (nextLook, wished) = (now + LookSeconds, wish);
        Look(now, hero, knowsFloor);
        step = Decide(hero, wish, courage);
        if (wish == Vector2.Zero || Vector2.Dot(step, wish) > 0.2f || IsMarked(BodyOf(hero), wish * hero.HeroStats.MoveSpeed))
            heldSince = now;   // never dashes into a marked area
        if (wish == Vector2.Zero || Vector2.Distance(BodyOf(hero), stay.Place) > SamePlace)
            stay = (BodyOf(hero), now);
        var isLost = now - stay.Since > LongPatience;
        if (!isLost && now - heldSince < (CanDash(hero, now) ? DashPatience : Patience))
            return step;
        (heldSince, stay.Since, runUntil, isDashing) = (now, now, now + (isLost ? LongRunSeconds : RunSeconds), true);
        return wish;
    }

    /// <summary>The centre of the hero's body, where shots hit him.</summary>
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
        if (!hero.IsDashing)
            hands.Dash();
        dashes.Enqueue(Math.Max(now, dashes.LastOrDefault()) + hero.HeroStats.DashCooldown);   // the dashes come back one after another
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
            // Prefers to cross the stream and to keep the direction.
            var flight = way == Vector2.Zero ? urge : urge * (MathF.Abs(Vector2.Dot(way, stream.Way)) + (1 - Vector2.Dot(way, step))) / 4;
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
            // Inside such an area, the shortest way out is best, however long it is.
            sum += worst * (danger.IsPool ? ((float)inside / moments.Length) + depth : 1);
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
                    break;   // flies over everything; the place where it lands has a mark of its own
                case ADamage shot when shot.GetSide() != HeroSide:
                    // A bomb counts with its explosion.
                    Add(shot, shot.GetVelocity().Flat(), shot switch { AAreaDamage pool => pool.Entity.Get<CircleCollider>()?.Radius ?? 0.7f, AProjectileThrow => 1, _ => 0.25f }, 1);
                    break;
                case AAim { IsHarmless: false } mark:
                    AddMark(mark, now);
                    break;
                case AMonster monster when monster.IsFighting():
                    Add(monster, monster.GetVelocity().Flat(), monster.GetRadius() + Near, Fighter.IsHandToHand(hero) ? 0.04f : 0.12f);
                    break;
                case RoomTrap { IsHarmless: true }:
                    break;
                case ALava lava:
                    AddLava(lava, here);
                    break;
                case ATrapSpike spikes:
                    if (!knowsFloor)
                        Add(spikes, Vector2.Zero, 0.4f, spikes.points.Entity.ActiveSelf ? 1 : 0.5f);
                    break;
                case RoomTrap trap:
                    Add(trap, null, 0.5f, 1);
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

    // Notices a stream of shots aimed at the hero. It will go on, so he keeps moving.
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
            case AimShape.Fan:   // nobody can leave the whole area in time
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

    /// <summary>How large the danger seems, relative to its real size; null while it is not noticed yet.</summary>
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

    // Whether the player thinks of hiding behind a pillar. Against an attack that he hardly knows he just runs.
    private bool KnowsCover(SceneObject thing) => (experience?.Knows(NameOf(thing)) ?? 1) >= 0.5f;

    // The name of an entity is that of its template with a number.
    private static string NameOf(SceneObject thing) => thing.Entity.Name.Split('_')[0];

    /// <summary>A danger that was noticed.</summary>
    /// <param name="From">when the player recognises it</param>
    /// <param name="Place">where it was at the last look</param>
    /// <param name="Size">how large it seems, relative to its real size</param>
    private readonly record struct Seen(double From, Vector2 Place, float Size);

    /// <summary>A dangerous circle, or a line as wide as one, that may move and begin later. Walls can stop it.</summary>
    private readonly record struct Danger(Vector2 Place, Vector2 Flight, Vector2 Length, float Radius, float From, float Weight, bool IsStopped = false, bool IsPool = false)
    {
        public bool Reaches(Vector2 there, float moment)
        {
            var way = there - Place - (Flight * moment);
            var along = Length == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(way, Length) / Length.LengthSquared(), 0, 1);
            return (way - (along * Length)).LengthSquared() < Radius * Radius;
        }

        /// <summary>1 in the centre of the circle, 0 at its edge.</summary>
        public float Depth(Vector2 there, float moment) => 1 - (Vector2.Distance(there, Place + (Flight * moment)) / Radius);
    }
}
