using System.Numerics;
using Engine.Input;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons;
using Game.Play;
using Game.Rooms.Giant;
using Game.Rooms.Pigs;

namespace AutoPlayer;

/// <summary>
/// Decides where to walk in a fight: stands still to shoot, approaches monsters that are out of range, and walks around shields. It decides
/// five times a second; <see cref="Caution"/> then avoids dangers.
/// </summary>
internal sealed class Fighter(Runtime runtime, Hands hands, DungeonMode mode, int seed)
{
    private const float LookSeconds = 0.2f;
    private const float StandSeconds = 1.5f;
    private const float AsideSeconds = 0.9f;
    private const float TooNear = 0.6f;
    private const int Crowd = 4;             // monsters that are worth a grenade
    private const float ThrowChance = 0.05f;
    private const float OnTheSpot = 1;
    private const float Margin = 0.3f;       // guns reach a little farther than their range says
    private const float Retreat = 4;         // the distance to keep from a boss who shoots
    private const float ArmsLength = 3;      // guns with a shorter range are for close combat
    private const double StuckSeconds = 4;   // seconds at one place without a hit, after which any other way is better
    private const double Patience = 6;   // seconds without a hit after which the player gets bolder and goes nearer, as his shots may hit a corner

    private readonly Random luck = new(seed);
    private readonly Ways ways = new(runtime);
    private double nextLook, asideUntil, lastDamage;
    private (Vector2 Place, double Since) stands;
    private (int Count, float Health) foes;   // the monsters, and the least health that they had together
    private int side = 1;   // the side on which to walk around monsters
    private Vector2? step;

    public DungeonMode Mode => mode;

    /// <summary>How little dangers count, from 0 to 1. It grows while the player only runs and never shoots.</summary>
    public float Courage { get; private set; }

    public static bool IsHandToHand(APlayer hero) => hero.GetFixedWeapon()?.GetRange() < ArmsLength;

    /// <summary>The direction to walk in; null when there is no monster to fight.</summary>
    public Vector2? FindWay()
    {
        var now = runtime.Clock.GameTime;
        if (now < nextLook || now < asideUntil)
            return step;
        nextLook = now + LookSeconds;
        return step = Decide(mode.Player!, now);
    }

    private Vector2? Decide(APlayer hero, double now)
    {
        var here = hero.GetCenterPosition().Flat();
        var monsters = runtime.Scenes.FindAll<ACharacter>().Where(IsFoe).ToList();
        if (monsters.Count == 0)
        {
            lastDamage = now;
            return null;
        }
        if (monsters.Count >= Crowd && hero.GetTarget() != null && luck.NextDouble() < ThrowChance)
            hands.Press(Key.Q);
        // Shots that only make up for what a nurse heals lead nowhere.
        if (monsters.Sum(monster => monster.GetHp()) is var left && (monsters.Count != foes.Count || left < foes.Health))
            (foes, lastDamage) = ((monsters.Count, left), now);
        var isImpatient = now - lastDamage > Patience;
        Courage = isImpatient ? 1 : 0;
        if (!isImpatient || Vector2.Distance(stands.Place, here) > OnTheSpot)
            stands = (here, now);
        if (now - stands.Since > StuckSeconds)
        {
            (stands, asideUntil) = ((here, now), now + AsideSeconds);
            return Ways.Turn(Vector2.UnitX, luck.Next(360));
        }
        var gun = hero.GetFixedWeapon();
        var canHit = hero.IsTargetInRange(gun != null ? APlayer.FixedWeaponIndex : APlayer.MovingWeaponIndex);
        if (hero.GetTarget() is AMonster { IsOpen: false } guard && guard.Entity.GetInChildren<AGuardShield>() is { } shield && IsBefore(shield, guard, here))
            return GoRound(here, guard.GetPosition().Flat());
        // Monsters that summon others are shot first: the hero goes so near that his gun chooses them.
        if (monsters.Find(monster => monster.GetHitterType() == HitterType.Elite) is { } leader && hero.GetTarget() != leader)
            return StepTo(hero, leader);
        var next = monsters.MinBy(monster => Vector2.Distance(monster.GetPosition().Flat(), here))!;
        var place = next.GetPosition().Flat();
        if (IsHandToHand(hero) && next is AMonster boss && boss.IsBoss() && IsShooting(boss))
            // Shots that spread are easier to dodge from a distance.
            return Vector2.Distance(here, place) < Retreat ? Vector2.Normalize(here - place) : Vector2.Zero;
        if (canHit && IsHandToHand(hero) && hero.GetFireState() != FireState.FixedFire && Vector2.Distance(here, place) > next.GetRadius() + gun!.GetRange() + Margin)
            return StepTo(hero, next);   // so near that the monster is still in range after a step
        if (canHit && (!isImpatient || now % (2 * StandSeconds) < StandSeconds))
            return Vector2.Zero;
        if (IsHandToHand(hero) && gun?.HasRounds() == false && Vector2.Distance(here, place) < ArmsLength)
            return Ways.Turn(Vector2.Normalize(here - place), side * 30);   // stays out of the monsters' reach while the weapon reloads
        if (Vector2.Distance(here, place) > TooNear)
            return StepTo(hero, next);
        asideUntil = now + AsideSeconds;   // a shot begins in front of the hero, so it would start behind a monster that is too near
        return Ways.Turn(here == place ? Vector2.UnitX : Vector2.Normalize(here - place), luck.Next(-80, 80));
    }

    private static bool IsShooting(AMonster boss) =>
        boss.GetCurrentWeapon() is AWeaponProjectileDirection { sweepRate: 0 } weapon && (boss.State == MonsterState.Fire || weapon.GetAim()?.Entity.ActiveInHierarchy == true);

    // Leaves out monsters that hide for the moment, and practice dummies.
    private static bool IsFoe(ACharacter one) => one is AMonster monster ? monster.IsFighting() && monster.GetWeapon(0) != null : one is ABoss5 or ATreasureBigPig && one.IsTargetable();

    // Measured on the ground, because the centre of a figure near a hole seems to lie beyond its edge.
    private Vector2 StepTo(APlayer hero, ACharacter monster) => ways.StepTo(hero.GetGroundPosition().Flat(), monster.GetGroundPosition().Flat());

    // Walks around a monster with a shield, out of reach of its blows and on the side that is free.
    private Vector2 GoRound(Vector2 here, Vector2 guard)
    {
        const float Reach = 1.5f;
        var way = Vector2.Normalize(guard - here);
        var degrees = Vector2.Distance(here, guard) < Reach ? 110 : 75;
        if (!runtime.Navigation.FindNearest(here + Ways.Turn(way, side * degrees), 0.1f, out _))
            side = -side;
        return Ways.Turn(way, side * degrees);
    }

    private static bool IsBefore(AGuardShield shield, AMonster guard, Vector2 here) => Vector2.Dot(
        Vector2.Normalize((shield.Transform.Position - guard.GetCenterPosition()).Flat()), Vector2.Normalize(here - guard.GetPosition().Flat())) > 0.5f;
}
