using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;

namespace Game.Tests.Balance;

/// <summary>
/// Plays a fight like somebody who has understood the game: stands to shoot, walks up to what is out of reach, and steps
/// aside when he sees something coming. He looks at the screen five times a second and does not see everything.
/// </summary>
internal sealed class FightBot(TestGame game, APlayer hero, int seed)
{
    private const float LookSeconds = 0.2f;
    private const float Attention = 0.75f;
    private const float Haste = 0.3f;
    private const float CornerRadius = 0.5f;   // he is no closer to it when a wall is in his way

    private readonly Random luck = new(seed);
    private readonly List<Vector2> corners = [];
    private Dictionary<ADamage, Vector3> seen = [], before = [];
    private AMonster? prey;   // he sticks to one, or he would run to and fro
    private double nextLook, evadeUntil;
    private Vector3 evadeWay;

    public void Play(double time)
    {
        if (time < nextLook)
            return;
        nextLook = time + LookSeconds;
        if (time < evadeUntil)
        {
            hero.SetMoveInput(evadeWay);
            return;
        }
        var here = hero.GetCenterPosition();
        if (FindThreat(here) is { } threat && luck.NextDouble() < Attention)
        {
            evadeWay = Free(here, threat);
            evadeUntil = time + 0.45;
            hero.SetMoveInput(evadeWay);
            if (luck.NextDouble() < Haste)
                hero.Dash(evadeWay);
            return;
        }
        if (hero.GetTarget() is AMonster guard && guard.Entity.GetInChildren<AGuardShield>() is { } shield && IsBefore(shield, guard, here))
        {
            hero.SetMoveInput(Turn(Vector3.Normalize(guard.GetPosition() - here), 80));   // round it
            return;
        }
        // Whoever calls others is the one to shoot: he comes so near that the gun takes it first.
        if (game.FindAll<AMonster>().Find(monster => monster.IsFighting() && monster.GetHitterType() == HitterType.Elite) is { } leader
            && hero.GetTarget() != leader)
        {
            hero.SetMoveInput(WayTo(here, leader.GetPosition()));
            return;
        }
        if (hero.GetTarget() != null && hero.IsTargetInRange(APlayer.FixedWeaponIndex))
        {
            hero.SetMoveInput(Vector3.Zero);
            return;
        }
        if (prey is not { IsDestroyed: false } || !prey.IsFighting())
            prey = game.FindAll<AMonster>().Where(monster => monster.IsFighting()).MinBy(monster => Vector3.Distance(monster.GetPosition(), here));
        hero.SetMoveInput(prey == null ? Vector3.Zero : WayTo(here, prey.GetPosition()));
    }

    /// <summary>Walks to the nearest thing on the floor; false when there is none.</summary>
    public bool PickUp(List<AItem> things)
    {
        var here = hero.GetCenterPosition();
        var thing = things.Where(thing => Vector3.Distance(thing.Transform.Position, here) < 12).MinBy(thing => Vector3.Distance(thing.Transform.Position, here));
        hero.SetMoveInput(thing == null ? Vector3.Zero : WayTo(here, thing.Transform.Position));
        return thing != null;
    }

    /// <summary>Where it comes from: a shot on its way here, a fire on the floor, a marked place, a monster that is too close.</summary>
    private Vector3? FindThreat(Vector3 here)
    {
        (seen, before) = (before, seen);
        seen.Clear();
        foreach (var shot in game.FindAll<ADamage>().Where(shot => shot.GetSide() == 2))
        {
            var place = shot.Transform.Position;
            seen[shot] = place;
            var distance = Vector3.Distance(place, here);
            if (distance < 2.5f && before.TryGetValue(shot, out var last) && (last == place ? distance < 1.2f : IsOnItsWay(last, place, here)))
                return place;
        }
        foreach (var mark in game.FindAll<AAim>())
        {
            if (Vector3.Distance(mark.Transform.Position, here) < 1.2f)
                return mark.Transform.Position;
        }
        return game.FindAll<AMonster>().FirstOrDefault(monster => monster.IsFighting() && Vector3.Distance(monster.GetPosition(), here) < (monster.IsBoss() ? 3 : 1.3f))?.GetPosition();
    }

    private static bool IsBefore(AGuardShield shield, AMonster guard, Vector3 here) =>
        Vector3.Dot(Vector3.Normalize(shield.Transform.Position - guard.GetCenterPosition()), Vector3.Normalize(here - guard.GetPosition())) > 0.3f;

    private static bool IsOnItsWay(Vector3 from, Vector3 now, Vector3 here)
    {
        var (way, gap) = (now - from, here - now);
        return Vector3.Dot(way, gap) > 0.95f * way.Length() * gap.Length();
    }

    /// <summary>Sideways or away, wherever there is room.</summary>
    private Vector3 Free(Vector3 here, Vector3 threat)
    {
        var away = here == threat ? Vector3.UnitX : Vector3.Normalize(here - threat);
        var side = luck.Next(2) == 0 ? 1 : -1;
        var ways = new[] { Turn(away, 80 * side), Turn(away, -80 * side), away, Turn(away, 140 * side) };
        return ways.FirstOrDefault(way => game.Runtime.Navigation.FindNearest(Flat(here + way), 0.1f, out _), away);
    }

    private Vector3 WayTo(Vector3 here, Vector3 there)
    {
        if (!game.Runtime.Navigation.FindPath(Flat(here), Flat(there), corners) || corners.Count == 0)
            return Vector3.Normalize(there - here);
        var next = corners.FirstOrDefault(corner => Vector2.Distance(corner, Flat(here)) > CornerRadius, Flat(there));
        return Vector3.Normalize(new Vector3(next, 0) - here with { Z = 0 });
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static Vector3 Turn(Vector3 way, float degrees) => Vector3.Transform(way, Matrix4x4.CreateRotationZ(degrees * MathF.PI / 180));
}
