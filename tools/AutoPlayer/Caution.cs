using System.Numerics;
using Engine.Input;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;
using Game.Rooms.Traps;

namespace AutoPlayer;

/// <summary>
/// Takes care of where it steps: out of the way of shots, off marks, round lava and spikes, and with a dash where nothing else helps.
/// Like people it sees a danger a moment after it has come, and overlooks some.
/// </summary>
internal sealed class Caution(Runtime runtime, Hands hands, int seed)
{
    private const float LookSeconds = 0.1f;
    private const float ReactionSeconds = 0.25f;
    private const float Overlooked = 0.04f;
    private const float Body = 0.3f;
    private const float Near = 0.9f;            // to a monster, beyond its own size
    private const float Worth = 3;              // a hit, against the way that it wants to go
    private const float Laziness = 0.35f;       // who has to move does not shoot
    private const float DashAt = 0.55f;
    private const double DashPatience = 0.3;    // so long it waits before it dashes through what is in its way
    private const double Patience = 2;          // and so long when it is out of breath
    private const double RunSeconds = 0.5;
    private const int Directions = 12;
    private const int HeroSide = 1;
    private const float Sight = 4;              // for what lies on the floor

    private static readonly float[] moments = [0.1f, 0.25f, 0.4f, 0.55f, 0.7f, 0.9f];

    private readonly Random luck = new(seed);
    private readonly List<Danger> dangers = [];
    private Dictionary<object, (double Since, Vector2 Place, bool IsOverlooked)> seen = [], before = [];
    private readonly Queue<double> dashes = [];   // when they will be back
    private double nextLook, heldSince, runUntil;
    private Vector2 wished, step;
    private bool isDashing;

    /// <summary>The way that it really takes.</summary>
    /// <param name="hero">who walks</param>
    /// <param name="wish">where it would go if nothing hurt; zero to stand and shoot</param>
    /// <param name="courage">from 0 to 1: how little it minds</param>
    public Vector2 Choose(APlayer hero, Vector2 wish, float courage = 0)
    {
        var now = runtime.Clock.GameTime;
        if (isDashing)
            Dash(hero, now);   // it goes where the hero already turns to
        if (now < runUntil)
            return wish;
        if (now < nextLook && wish == wished)
            return step;
        (nextLook, wished) = (now + LookSeconds, wish);
        Look(now, BodyOf(hero));
        step = Decide(hero, wish, courage);
        if (wish == Vector2.Zero || Vector2.Dot(step, wish) > 0.2f)
            heldSince = now;
        if (now - heldSince < (CanDash(hero, now) ? DashPatience : Patience))
            return step;
        (heldSince, runUntil, isDashing) = (now, now + RunSeconds, true);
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
        if (Rate(here, wish * speed) == 0)
            return wish;
        var (best, lowest, hurt) = (wish, float.MaxValue, 0f);
        for (var i = -2; i < Directions; i++)
        {
            var way = i == -2 ? wish : i == -1 ? Vector2.Zero : Ways.Turn(Vector2.UnitX, i * 360f / Directions);
            var danger = Rate(here, way * speed) * (1 - (0.7f * courage));
            var detour = wish == Vector2.Zero ? (way == Vector2.Zero ? 0 : Laziness) : 0.5f * (1 - Vector2.Dot(way, Vector2.Normalize(wish)));
            var cost = (Worth * danger) + detour + (i < 0 || IsFree(hero.Transform.Position.Flat(), way) ? 0 : 1);
            if (cost < lowest - 0.01f)
                (best, lowest, hurt) = (way, cost, danger);
        }
        isDashing = hurt > DashAt && best != Vector2.Zero;
        return best;
    }

    private bool IsFree(Vector2 here, Vector2 way) =>
        runtime.Navigation.FindNearest(here + (0.5f * way), 0.1f, out _) && runtime.Navigation.FindNearest(here + way, 0.1f, out _);

    private float Rate(Vector2 here, Vector2 velocity)
    {
        var sum = 0f;
        foreach (var danger in dangers)
        {
            var worst = 0f;
            foreach (var moment in moments)
            {
                if (moment >= danger.From && danger.Reaches(here + (velocity * moment), moment))
                    worst = MathF.Max(worst, danger.Weight * (danger.From > 0 ? 0.4f + moment : 1.2f - moment));
            }
            sum += worst;
        }
        return sum;
    }

    private void Look(double now, Vector2 here)
    {
        (seen, before) = (before, seen);
        seen.Clear();
        dangers.Clear();
        foreach (var thing in runtime.Scenes.FindAll<SceneObject>())
        {
            switch (thing)
            {
                case ADamage shot when shot.GetSide() != HeroSide:
                    Add(shot, shot.GetVelocity().Flat(), shot is AAreaDamage ? 0.7f : 0.25f, 1);
                    break;
                case AAim mark:
                    AddMark(mark, now);
                    break;
                case AMonster monster when monster.IsFighting():
                    Add(monster, monster.GetVelocity().Flat(), monster.GetRadius() + Near, 0.12f);
                    break;
                case ATrapSaw { collider.Enabled: true } saw:
                    Add(saw, null, 0.5f, 1);
                    break;
                case ATrapSpike { trigger.Entity.ActiveSelf: true } spikes:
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
            if (Notice(thing, place, now, out var moved))
                dangers.Add(new Danger(place, flight ?? moved, Vector2.Zero, Body + radius, 0, weight));
        }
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

    // They are called by their shape and size.
    private void AddMark(AAim mark, double now)
    {
        var place = mark.Transform.Position.Flat();
        if (!Notice(mark, place, now, out _))
            return;
        var words = mark.Entity.Name.Split('_')[0].Split('/');   // what follows is its number
        var size = words.Length > 2 && float.TryParse(words[2], System.Globalization.CultureInfo.InvariantCulture, out var number) ? number : mark.areaTransform?.Transform.LocalScale.X ?? 1;
        var ahead = Ways.Turn(Vector2.UnitX, mark.Transform.Angle) * size;
        switch (words.Length > 1 ? words[1] : "")
        {
            case "Line":
                dangers.Add(new Danger(place, Vector2.Zero, ahead, Body + 0.4f, 0.2f, 1));
                break;
            case "Cross":
                dangers.Add(new Danger(place - ahead, Vector2.Zero, 2 * ahead, Body + 0.4f, 0.2f, 1));
                dangers.Add(new Danger(place - Ways.Turn(ahead, 90), Vector2.Zero, 2 * Ways.Turn(ahead, 90), Body + 0.4f, 0.2f, 1));
                break;
            case "Cone":
                dangers.Add(new Danger(place, Vector2.Zero, 0.6f * ahead, Body + (0.4f * size), 0.2f, 1));
                break;
            default:
                dangers.Add(new Danger(place, Vector2.Zero, Vector2.Zero, Body + size, 0.2f, 1));
                break;
        }
    }

    private bool Notice(object thing, Vector2 place, double now, out Vector2 flight)
    {
        var known = before.TryGetValue(thing, out var last) ? last : (Since: now, Place: place, IsOverlooked: luck.NextDouble() < Overlooked);
        flight = (place - known.Place) / LookSeconds;
        seen[thing] = (known.Since, place, known.IsOverlooked);
        return !known.IsOverlooked && now - known.Since >= ReactionSeconds;
    }

    /// <summary>A circle, or a line as wide as one, that moves and hurts from a moment on.</summary>
    private readonly record struct Danger(Vector2 Place, Vector2 Flight, Vector2 Length, float Radius, float From, float Weight)
    {
        public bool Reaches(Vector2 there, float moment)
        {
            var way = there - Place - (Flight * moment);
            var along = Length == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(way, Length) / Length.LengthSquared(), 0, 1);
            return (way - (along * Length)).LengthSquared() < Radius * Radius;
        }
    }
}
