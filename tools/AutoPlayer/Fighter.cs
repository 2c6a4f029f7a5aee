using System.Numerics;
using Engine.Input;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons;
using Game.Play;
using Game.Rooms.Giant;

namespace AutoPlayer;

/// <summary>
/// Stands to shoot, walks up to what is out of reach, and goes round shields. It looks at the screen five times a second;
/// <see cref="Caution"/> keeps it out of harm.
/// </summary>
internal sealed class Fighter(Runtime runtime, Hands hands, DungeonMode mode, int seed)
{
    private const float LookSeconds = 0.2f;
    private const float StandSeconds = 1.5f;
    private const float AsideSeconds = 0.9f;
    private const float TooNear = 0.6f;
    private const int Crowd = 4;             // worth a grenade
    private const float ThrowChance = 0.05f;
    private const float OnTheSpot = 1;
    private const float Margin = 0.3f;       // guns reach farther than their range
    private const float Retreat = 4;         // from a boss who shoots
    private const float ArmsLength = 3;      // of what has to be near
    private const double StuckSeconds = 4;   // on the spot without a hit: any other way is better
    private const double Patience = 6;   // after so long without a hit it minds less and goes nearer, as shots may meet a corner

    private readonly Random luck = new(seed);
    private readonly Ways ways = new(runtime);
    private double nextLook, asideUntil, lastDamage;
    private (Vector2 Place, double Since) stands;
    private float health;   // of all monsters
    private int side = 1;   // on which it goes round them
    private Vector2? step;

    public DungeonMode Mode => mode;

    /// <summary>From 0 to 1: whoever only runs never shoots.</summary>
    public float Courage { get; private set; }

    /// <summary>Whether his gun wants him close to them.</summary>
    public static bool IsHandToHand(APlayer hero) => hero.GetFixedWeapon()?.GetRange() < ArmsLength;

    /// <summary>Where to go now; null when there is nobody to fight.</summary>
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
        if (monsters.Sum(monster => monster.GetHp()) is var left && left != health)
            (health, lastDamage) = (left, now);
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
        // Whoever calls others is the one to shoot: it comes so near that the gun takes it first.
        if (monsters.Find(monster => monster.GetHitterType() == HitterType.Elite) is { } leader && hero.GetTarget() != leader)
            return StepTo(hero, leader);
        var next = monsters.MinBy(monster => Vector2.Distance(monster.GetPosition().Flat(), here))!;
        var place = next.GetPosition().Flat();
        if (IsHandToHand(hero) && next is AMonster boss && boss.IsBoss() && IsShooting(boss))
            return Vector2.Distance(here, place) < Retreat ? Vector2.Normalize(here - place) : Vector2.Zero;   // shots that spread are easier to dodge from there
        if (canHit && IsHandToHand(hero) && hero.GetFireState() != FireState.FixedFire && Vector2.Distance(here, place) > next.GetRadius() + gun!.GetRange() + Margin)
            return StepTo(hero, next);   // so near that one step does not bring it out of reach again
        if (canHit && (!isImpatient || now % (2 * StandSeconds) < StandSeconds))
            return Vector2.Zero;
        if (IsHandToHand(hero) && gun?.HasRounds() == false && Vector2.Distance(here, place) < ArmsLength)
            return Ways.Turn(Vector2.Normalize(here - place), side * 30);   // out of their reach until it is ready again
        if (Vector2.Distance(here, place) > TooNear)
            return StepTo(hero, next);
        asideUntil = now + AsideSeconds;   // shots begin behind who stands so near
        return Ways.Turn(here == place ? Vector2.UnitX : Vector2.Normalize(here - place), luck.Next(-80, 80));
    }

    private static bool IsShooting(AMonster boss) =>
        boss.GetCurrentWeapon() is AWeaponProjectileDirection { sweepRate: 0 } weapon && (boss.State == MonsterState.Fire || weapon.GetAim()?.Entity.ActiveInHierarchy == true);

    // Some only hide for a while, and dummies only stand there.
    private static bool IsFoe(ACharacter one) => one is AMonster monster ? monster.IsFighting() && monster.GetWeapon(0) != null : one is ABoss5 giant && giant.IsTargetable();

    // On the ground: whoever is looked at by the middle seems to stand beyond the edge of a hole already.
    private Vector2 StepTo(APlayer hero, ACharacter monster) => ways.StepTo(hero.GetGroundPosition().Flat(), monster.GetGroundPosition().Flat());

    // Out of reach of its blows, on the side that is free.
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
