using System.Numerics;
using Engine.Input;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;
using Game.Play;

namespace AutoPlayer;

/// <summary>
/// Stands to shoot, walks up to what is out of reach, goes round shields, and steps or dashes aside when it sees something
/// coming. It looks at the screen five times a second and does not see everything.
/// </summary>
internal sealed class Fighter(Runtime runtime, Hands hands, DungeonMode mode, int seed, bool isFearless)
{
    private const float LookSeconds = 0.2f;
    private const float Attention = 0.8f;
    private const float EvadeSeconds = 0.45f;
    private const float StandSeconds = 1.5f;
    private const float TooNear = 0.6f;
    private const float Haste = 0.3f;        // so often it dashes instead of walking
    private const float PotionAt = 0.35f;
    private const int Crowd = 4;             // worth a grenade
    private const float ThrowChance = 0.05f;
    private const double Patience = 6;   // after so long without a hit it stops evading and goes nearer, as shots may meet a corner

    private readonly Random luck = new(seed);
    private readonly Ways ways = new(runtime);
    private double nextLook, evadeUntil, lastInReach, lastDamage;
    private float health;   // of all monsters
    private Vector2 evadeWay;
    private Vector2? step;

    public DungeonMode Mode => mode;

    /// <summary>Where to go now; null when there is nobody to fight.</summary>
    public Vector2? FindWay()
    {
        var now = runtime.Clock.GameTime;
        if (now < evadeUntil)
            return evadeWay;
        if (now < nextLook)
            return step;
        nextLook = now + LookSeconds;
        return step = Decide(mode.Player!, now);
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static Vector2 Turn(Vector2 way, float degrees) => Vector2.Transform(way, Matrix3x2.CreateRotation(degrees * MathF.PI / 180));

    private Vector2? Decide(APlayer hero, double now)
    {
        var here = Flat(hero.GetCenterPosition());
        var monsters = runtime.Scenes.FindAll<AMonster>().Where(monster => monster.IsFighting()).ToList();   // some only hide for a while
        if (monsters.Count == 0)
        {
            lastInReach = now;
            return null;
        }
        if (hero.GetHp() < PotionAt * hero.GetHpMax())
            hands.Press(Key.F);
        if (monsters.Count >= Crowd && hero.GetTarget() != null && luck.NextDouble() < ThrowChance)
            hands.Press(Key.Q);
        if (monsters.Sum(monster => monster.GetHp()) is var left && left != health)
            (health, lastDamage) = (left, now);
        var canHit = hero.GetTarget() != null && (hero.IsTargetInRange(APlayer.FixedWeaponIndex) || hero.IsTargetInRange(APlayer.MovingWeaponIndex));
        var isHunted = canHit && now - lastDamage > Patience;   // whoever only runs never shoots
        var isInReach = canHit && (!isHunted || now % (2 * StandSeconds) < StandSeconds);
        if (isInReach)
            lastInReach = now;
        if (!isFearless && !isHunted && now - lastInReach < Patience && FindThreat(here, monsters) is { } threat && luck.NextDouble() < Attention)
        {
            (evadeWay, evadeUntil) = (Free(here, threat), now + EvadeSeconds);
            if (luck.NextDouble() < Haste)
                hands.Press(Key.Space);
            return evadeWay;
        }
        if (hero.GetTarget() is AMonster guard && guard.Entity.GetInChildren<AGuardShield>() is { } shield && IsBefore(shield, guard, here))
            return Turn(Vector2.Normalize(Flat(guard.GetPosition()) - here), 80);
        // Whoever calls others is the one to shoot: it comes so near that the gun takes it first.
        if (monsters.Find(monster => monster.GetHitterType() == HitterType.Elite) is { } leader && hero.GetTarget() != leader)
            return ways.StepTo(here, Flat(leader.GetPosition()));
        var nearest = monsters.MinBy(monster => Vector2.Distance(Flat(monster.GetPosition()), here))!;
        if (isInReach)
            return Vector2.Zero;
        var place = Flat(nearest.GetPosition());
        if (Vector2.Distance(here, place) > TooNear)
            return ways.StepTo(here, place);
        (evadeWay, evadeUntil) = (Free(here, place), now + (2 * EvadeSeconds));   // shots begin behind who stands so near
        return evadeWay;
    }

    private static bool IsBefore(AGuardShield shield, AMonster guard, Vector2 here) => Vector2.Dot(
        Vector2.Normalize(Flat(shield.Transform.Position - guard.GetCenterPosition())), Vector2.Normalize(here - Flat(guard.GetPosition()))) > 0.3f;

    // A shot on its way here, a fire on the floor, a marked place, a monster that is too close.
    private Vector2? FindThreat(Vector2 here, List<AMonster> monsters)
    {
        foreach (var shot in runtime.Scenes.FindAll<ADamage>())
        {
            var (way, flight) = (here - Flat(shot.Transform.Position), Flat(shot.GetVelocity()));
            if (shot.GetSide() != 2)
                continue;
            if (flight == Vector2.Zero ? way.Length() < 1.2f : way.Length() < 2.5f && Vector2.Dot(way, flight) > 0.9f * way.Length() * flight.Length())
                return Flat(shot.Transform.Position);
        }
        foreach (var mark in runtime.Scenes.FindAll<AAim>())
        {
            if (Vector2.Distance(Flat(mark.Transform.Position), here) < 1.2f)
                return Flat(mark.Transform.Position);
        }
        return monsters.Where(monster => Vector2.Distance(Flat(monster.GetPosition()), here) < 1.3f).Select(monster => (Vector2?)Flat(monster.GetPosition())).FirstOrDefault();
    }

    // Sideways or away, wherever there is room.
    private Vector2 Free(Vector2 here, Vector2 threat)
    {
        var away = here == threat ? Vector2.UnitX : Vector2.Normalize(here - threat);
        var side = luck.Next(2) == 0 ? 1 : -1;
        foreach (var way in (ReadOnlySpan<Vector2>)[Turn(away, 80 * side), Turn(away, -80 * side), away, Turn(away, 140 * side)])
        {
            if (runtime.Navigation.FindNearest(here + way, 0.1f, out _))
                return way;
        }
        return away;
    }
}
