using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine.UI;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;
using Game.Fights.Weapons.Projectiles;
using Game.Stats;
using Game.UI.Gear.Stats;

namespace Game.Tests.Fights;

/// <summary>Checks that each number which relics, stars and trials raise makes a difference to a hero who fights, moves or is hit.</summary>
public sealed class PromiseTests
{
    private const int Dummy = 604;
    private const int RelicSlots = 5;
    private const int Many = 200_000;

    private static readonly Dictionary<StatsSecondaryType, Func<Arena, float>> measures = new()
    {
        [StatsSecondaryType.Damage] = arena => Strike(Gun(arena)),
        [StatsSecondaryType.DamagePoint] = arena => Strike(Gun(arena)),
        [StatsSecondaryType.DamageArea] = arena => Strike(Gun(arena, 2201)),
        [StatsSecondaryType.DamageBow] = arena => Strike(Gun(arena, 2301)),
        [StatsSecondaryType.DamageEtc] = arena => Strike(Gun(arena, 2403)),
        [StatsSecondaryType.DamageMovingWeapon] = arena => Strike(arena.Hero.GetMovingWeapon()!),
        [StatsSecondaryType.DamageThrowWeapon] = arena => Strike(arena.Hero.GetThrowWeapon()!),
        [StatsSecondaryType.CriticalDamage] = arena => Strike(Gun(arena), HitType.Critical),
        [StatsSecondaryType.CriticalChance] = CountCriticals,
        [StatsSecondaryType.HeadShotChance] = arena => CountHits(arena, HitType.HeadShot),
        [StatsSecondaryType.RPM] = arena => 1 / Gun(arena).GetFireInterval(),
        [StatsSecondaryType.Range] = arena => Reach(arena, Gun(arena)),
        [StatsSecondaryType.MovingWeaponRange] = arena => Reach(arena, arena.Hero.GetMovingWeapon()!),
        [StatsSecondaryType.ReloadAmmo] = arena => Gun(arena).GetMagazine().GetSize(),
        [StatsSecondaryType.ReloadCooldown] = arena => 1 / Gun(arena).GetReloadCooldown(),
        [StatsSecondaryType.EquipCooldown] = arena => 1 / Gun(arena).GetEquipCooldown(),
        [StatsSecondaryType.PerfectReloadChance] = arena => Reload(arena).Perfect,
        [StatsSecondaryType.PerfectReloadGrenadeChance] = arena => Reload(arena).Grenades,
        [StatsSecondaryType.PerfectReloadCriticalChance] = arena => FillPerfectly(arena).GetBonusCriticalChance(),
        [StatsSecondaryType.PerfectReloadCriticalDamage] = arena => FillPerfectly(arena).GetBonusCriticalDamage(),
        [StatsSecondaryType.Health] = arena => arena.Hero.GetHpMax(),
        [StatsSecondaryType.EvadeChance] = arena => arena.Hero.GetEvadeChance(),
        [StatsSecondaryType.AbsoluteDamageReduction] = arena => arena.Hero.GetDamageReduction(),
        [StatsSecondaryType.MoveSpeed] = Walk,
        [StatsSecondaryType.DashSpeed] = arena => Dash(arena).Speed,
        [StatsSecondaryType.DashDistance] = arena => Dash(arena).Way,
        [StatsSecondaryType.DashCount] = arena => Dash(arena).Count,
        [StatsSecondaryType.DashCooldown] = arena => -Dash(arena).BackSec,
        [StatsSecondaryType.GhostChance] = arena => Enumerable.Range(0, 8).Sum(_ => Dash(arena).Ghosts),   // each dash has only a chance to leave a ghost
        [StatsSecondaryType.GhostDuration] = arena => LeaveGhosts(arena).Sec,
        [StatsSecondaryType.GhostGrenadeChance] = arena => LeaveGhosts(arena).Grenades,
        [StatsSecondaryType.GhostFixedWeaponChance] = arena => LeaveGhosts(arena).Guns,
        [StatsSecondaryType.ShieldChance] = arena => Enumerable.Range(0, 400).Max(_ => Strike(Gun(arena)) * arena.Hero.GetShield()),
        [StatsSecondaryType.ShieldMoveSpeed] = arena => WithShield(arena, Walk),
        [StatsSecondaryType.ShieldCriticalChance] = arena => WithShield(arena, CountCriticals),
        [StatsSecondaryType.Fever] = arena => arena.Hero.Fever.HasGauge ? 1 : 0,
        [StatsSecondaryType.FeverCumulate] = arena => Gun(arena).GetCumulateFever(),
        [StatsSecondaryType.FeverDuration] = arena => InFever(arena, _ => 0).Sec,
        [StatsSecondaryType.FeverCriticalChance] = arena => InFever(arena, CountCriticals).Found,
        [StatsSecondaryType.FeverCriticalDamage] = arena => InFever(arena, _ => Strike(Gun(arena), HitType.Critical)).Found,
        [StatsSecondaryType.FeverIncreaseDurationForCritical] = arena => InFever(arena, _ => Strike(Gun(arena), HitType.Critical)).Sec,
        [StatsSecondaryType.CriticalStrike1] = StrikeBack,
        [StatsSecondaryType.CriticalStrike2] = StrikeBack,
        [StatsSecondaryType.CriticalStrike3] = StrikeBack,
    };

    // The numbers by which the fight decides, for stats whose effect is too rare or too slow to be measured.
    private static readonly Dictionary<StatsSecondaryType, Func<Arena, float>> exact = new()
    {
        [StatsSecondaryType.CriticalChance] = arena => CountHits(arena, HitType.Critical, times: Many),
        [StatsSecondaryType.HeadShotChance] = arena => CountHits(arena, HitType.HeadShot, times: Many),
        [StatsSecondaryType.ShieldCriticalChance] = arena => WithShield(arena, _ => CountHits(arena, HitType.Critical, times: Many)),
        [StatsSecondaryType.PerfectReloadCriticalDamage] = arena =>
        {
            FillPerfectly(arena);
            return Strike(Gun(arena), HitType.Critical);
        },
        [StatsSecondaryType.DashSpeed] = arena => arena.Hero.HeroStats.DashSpeed,
        [StatsSecondaryType.DashCount] = arena => arena.Hero.HeroStats.DashMax,
        [StatsSecondaryType.DashCooldown] = arena => 1 / arena.Hero.HeroStats.DashCooldown,
        [StatsSecondaryType.FeverDuration] = arena => arena.Hero.Stats.GetStat(StatsSecondaryType.FeverDuration, 7),
        [StatsSecondaryType.GhostDuration] = arena => arena.Hero.Stats.GetStat(StatsSecondaryType.GhostDuration, 3),
        [StatsSecondaryType.GhostChance] = ChanceOf(StatsSecondaryType.GhostChance),
        [StatsSecondaryType.GhostGrenadeChance] = ChanceOf(StatsSecondaryType.GhostGrenadeChance),
        [StatsSecondaryType.GhostFixedWeaponChance] = ChanceOf(StatsSecondaryType.GhostFixedWeaponChance),
        [StatsSecondaryType.PerfectReloadChance] = ChanceOf(StatsSecondaryType.PerfectReloadChance),
        [StatsSecondaryType.PerfectReloadGrenadeChance] = ChanceOf(StatsSecondaryType.PerfectReloadGrenadeChance),
        [StatsSecondaryType.ShieldChance] = ChanceOf(StatsSecondaryType.ShieldChance),
        [StatsSecondaryType.FeverIncreaseDurationForCritical] = ChanceOf(StatsSecondaryType.FeverIncreaseDurationForCritical),
    };

    [Test]
    public void A_larger_magazine_is_larger_in_every_gun()
    {
        using var arena = new Arena();
        var tables = DataBase.Current.Tables;
        var least = 1 + tables.FindRows<RowAbility>(row => row.SecondaryType == StatsSecondaryType.ReloadAmmo).Min(row => row.Value);
        Assert.That(WeaponNewQueries.GetWeaponsByCategory(tables, WeaponCategory.Fixed).Where(gun => NumberFormat.FloorToInt(gun.Reload * least) <= gun.Reload).Select(gun => gun.Path), Is.Empty);
    }

    [Test]
    public void Whatever_number_grows_counts_in_a_fight()
    {
        using var arena = new Arena();
        var (tables, idle) = (DataBase.Current.Tables, new List<string>());
        var relics = tables.GetRows<RowRelicNew>().Select(row => RelicNewQueries.TryGetSecondaryType(row.ActionType, out var type) ? type : default);
        var days = tables.GetRows<RowFortuneBuff>().Select(row => FortuneBuffQueries.TryGetSecondaryType(row.ActionType, out var type) ? type : default);
        var promised = tables.GetRows<RowAbility>().Select(row => row.SecondaryType).Concat(relics).Concat(days).Concat(tables.GetRows<RowTrialBuff>().Select(row => row.SecondaryType));
        foreach (var type in promised.Distinct().Where(type => type != StatsSecondaryType.None))
        {
            var (before, after) = (Measure(arena, type, isGrown: false), Measure(arena, type, isGrown: true));
            if (!(after > before))
                idle.Add($"{type}: {before} and {after}");
        }
        Assert.That(idle, Is.Empty);
    }

    [TestCase(1)]
    [TestCase(45)]
    public void Equal_words_mean_equal_things_to_a_new_player_and_to_a_grown_one(int dungeon)
    {
        using var arena = new Arena();
        var (data, hero) = (DataBase.Current, arena.Hero);
        var (heroes, run, wrong) = (data.GetLobby().GetHeroDatas(), data.GetDungeon().GetHero(), new List<string>());
        if (dungeon > 1)
            AutoPlayer.GrownPlayer.GrowUpTo(dungeon, arena.Game.Framework.GetCombatRate()!);

        foreach (var row in data.Tables.GetRows<RowRelicNew>())
        {
            data.GetLobby().GetInventory().AddItem(row.Id, 1);
            RelicNewQueries.TryGetSecondaryType(row.ActionType, out var type);
            Compare(BonusText.Describe(row, 1), type, () => Become(1, 1), () => Become(1, 1, row.Id), type != StatsSecondaryType.None ? null
                : () => hero.Stats.GetRelicValue(row.ActionType) / (row.ActionType == RelicActionType.HardReward ? 2 : 1));   // the prize for hard mode comes twice, and the relic raises only one of them
        }
        foreach (var row in data.Tables.GetRows<RowAbility>().Where(row => row.Star > 0 && row.SecondaryType != StatsSecondaryType.Fever && data.Tables.FindHeroNew(row.Id).IsValid()))
            Compare(BonusText.Describe(row), row.SecondaryType, () => Become(row.Id, row.Star - 1), () => Become(row.Id, row.Star));
        foreach (var row in data.Tables.GetRows<RowEquipmentNew>().Where(row => row.Category == EquipCategory.MovingWeapon))
        {
            data.GetLobby().GetInventory().AddItem(row.Id, 1);
            Compare(BonusText.Describe(row), StatsSecondaryType.Damage, () => TakeAlong(0), () => TakeAlong(row.Id));
        }
        foreach (var row in data.Tables.GetRows<RowStatsSecondary>().Where(row => row.PrimaryType != StatsPrimaryType.NON))
        {
            const int Points = 20;
            var text = $"{RowText.GetText(row.Name)} {BonusText.Measure(row.SecondaryType, row.GetSecondaryValue(Points, 1))}";
            Compare(text, row.SecondaryType, () => Become(row.PrimaryType == StatsPrimaryType.INT ? 1 : 5, 1), () => Learn(row.PrimaryType, Points));   // a hero can learn everything but what he is already best at
        }
        Assert.That(wrong, Is.Empty);

        void Compare(string text, StatsSecondaryType type, Action without, Action with, Func<float>? measure = null)
        {
            if (Regex.Match(text, @"([+×-]?)([\d.]+)(%?)") is not { Success: true } number)
                return;   // a text may promise something else, such as a critical strike
            measure ??= () => exact.GetValueOrDefault(type, measures[type])(arena);
            without();
            var before = measure();
            with();
            var (after, gun) = (measure(), data.Tables.FindWeaponNew(type switch
            {
                StatsSecondaryType.DamageArea => 2201,
                StatsSecondaryType.DamageBow => 2301,
                StatsSecondaryType.DamageEtc => 2403,
                StatsSecondaryType.DamageMovingWeapon => 1101,
                StatsSecondaryType.DamageThrowWeapon => 3001,
                _ => 2101,
            }));
            var said = float.Parse(number.Groups[2].Value, CultureInfo.InvariantCulture);
            var kept = (number.Groups[1].Value, number.Groups[3].Value) switch
            {
                ("×", _) => (after - before) / (type == StatsSecondaryType.CriticalChance ? gun.CriticalChance : gun.HeadShotChance) / (said - 1),
                (_, "%") when text.StartsWith("Base", StringComparison.Ordinal) => 100 * (after - before) / gun.Damage / said,
                (_, "%") when before == 0 || text.Contains("chance", StringComparison.OrdinalIgnoreCase) => 100 * (after - before) / said,
                (_, "%") => 100 * ((after / before) - 1) / said,
                _ => MathF.Abs(after - before) / said,
            };
            if (kept is not (> 0.7f and < 1.45f))
                wrong.Add($"{text}: from {before} to {after}");
        }

        void Become(int id, int star, int relic = 0)
        {
            run.SetId(id);
            heroes.GetHero(id).SetStar(star);
            heroes.OpenRelicSlot(0);
            heroes.GetHero(id).GetRelicSlot(0).Equip(relic);
            arena.Game.Run(hero.SetUp(run));
        }

        void TakeAlong(int companion)
        {
            data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, companion == 0 ? 0 : data.GetLobby().GetInventory().FindItem(companion).GetUid());
            arena.Game.Run(hero.SetUp(run));
        }

        void Learn(StatsPrimaryType strength, int points)
        {
            var learner = heroes.GetHero(hero.GetHeroId());
            for (var i = 0; i < points; i++)
                ((Action)(strength switch
                {
                    StatsPrimaryType.STR => learner.AddSTR,
                    StatsPrimaryType.DEX => learner.AddDEX,
                    StatsPrimaryType.INT => learner.AddINT,
                    StatsPrimaryType.VIT => learner.AddVIT,
                    _ => learner.AddLUC,
                }))();
            arena.Game.Run(hero.SetUp(run));
        }
    }

    [TestCase(1)]
    [TestCase(3)]
    [TestCase(5)]
    public void A_fever_brings_what_its_text_promises(int star)
    {
        using var arena = new Arena();
        var run = DataBase.Current.GetDungeon().GetHero();
        DataBase.Current.GetLobby().GetHeroDatas().GetHero(run.GetId()).SetStar(star);
        arena.Game.Run(arena.Hero.SetUp(run));
        Func<Arena, float>[] facts =
            [measures[StatsSecondaryType.Damage], measures[StatsSecondaryType.RPM], arena => Gun(arena).GetRange(), exact[StatsSecondaryType.CriticalChance], Walk, measures[StatsSecondaryType.EvadeChance]];
        var before = facts.Select(fact => fact(arena)).ToArray();
        float[] after = [];
        InFever(arena, _ => (after = [.. facts.Select(fact => fact(arena))]).Length);
        var said = Regex.Matches(RowText.GetText($"FeverDesc_{star}"), @"[+×]([\d.]+)").Select(number => float.Parse(number.Groups[1].Value, CultureInfo.InvariantCulture)).ToArray();
        for (var i = 0; i < facts.Length; i++)
            Assert.That(i == 3 ? 100 * (after[i] - before[i]) : i == 5 ? after[i] / before[i] : 100 * ((after[i] / before[i]) - 1), Is.EqualTo(said[i]).Within(10).Percent, $"number {i + 1}");
    }

    [Test]
    public void The_next_shot_is_fired_with_the_numbers_that_the_player_reads()
    {
        using var arena = new Arena();
        AutoPlayer.GrownPlayer.GrowUpTo(45, arena.Game.Framework.GetCombatRate()!);
        arena.Game.Run(arena.Hero.SetUp(DataBase.Current.GetDungeon().GetHero()));
        var numbers = arena.Game.PlaceView<UIPopupStatsSecondaryInfo>();
        numbers.Open();
        var gun = Gun(arena, DataBase.Current.GetLobby().GetInventory().FindBestWeapon(WeaponCategory.Fixed).GetId());
        Assert.That(numbers.txtGun.Content, Is.EqualTo(RowText.GetText($"ItemName_{gun.GetId()}")));
        Assert.That(Read(numbers.txtDamageUp), Is.EqualTo(Strike(gun)).Within(1));
        Assert.That(Read(numbers.txtAttackSpeedUp), Is.EqualTo(60 / gun.GetFireInterval()).Within(0.1));
        Assert.That(Read(numbers.txtReloadCooldown), Is.EqualTo(gun.GetReloadCooldown()).Within(0.1));
        Assert.That(Read(numbers.txtCriticalChanceUp), Is.EqualTo(100 * CountHits(arena, HitType.Critical, gun.GetId(), Many)).Within(1));
        Assert.That(Read(numbers.txtMaxHealth), Is.EqualTo(arena.Hero.GetHpMax()).Within(1));

        static float Read(Text text) => float.Parse(text.Content.TrimEnd('%', 's'), CultureInfo.InvariantCulture);
    }

    // Measures the effect of a stat. It grows by as many relics as fit, or by the stars of a hero who has it.
    private static float Measure(Arena arena, StatsSecondaryType type, bool isGrown)
    {
        var (data, hero) = (DataBase.Current, arena.Hero);
        var (heroes, run) = (data.GetLobby().GetHeroDatas(), data.GetDungeon().GetHero());
        var relic = data.Tables.GetRows<RowRelicNew>().FirstOrDefault(row => RelicNewQueries.TryGetSecondaryType(row.ActionType, out var improved) && improved == type);
        var star = data.Tables.GetRows<RowAbility>().FirstOrDefault(row => row.SecondaryType == type && row.Star > 0);
        run.SetId(relic.IsValid() || !star.IsValid() ? 1 : star.Id);
        heroes.GetHero(run.GetId()).SetStar(relic.IsValid() ? 1 : star.Star - (isGrown ? 0 : 1));
        arena.Game.Run(hero.SetUp(run));
        if (relic.IsValid())
        {
            hero.Wear(relic.ActionType, RelicSlots);
            if (!isGrown)
                TakeOff(heroes.GetHero(1));
            arena.Game.Run(hero.SetUp(run));
        }
        var found = measures[type](arena);
        TakeOff(heroes.GetHero(1));
        return found;

        static void TakeOff(HeroDataWrapper wearer)
        {
            for (var slot = 0; slot < RelicSlots; slot++)
                wearer.GetRelicSlot(slot).Equip(0);
        }
    }

    private static AWeapon Gun(Arena arena, int id = 2101)
    {
        if (arena.Hero.GetFixedWeapon()!.GetId() != id)
            arena.Game.Run(arena.Hero.SetUpWeapon(APlayer.FixedWeaponIndex, id, 0));
        return arena.Hero.GetFixedWeapon()!;
    }

    private static float Strike(AWeapon weapon, HitType type = HitType.Normal)
    {
        var shot = weapon.Take<ADamage>(weapon.GetDamagePath())!;
        shot.SetWeapon(weapon);
        var damage = shot.ComputeDamage(weapon.GetOwner(), type);
        shot.Restore();
        return damage;
    }

    private static float CountCriticals(Arena arena) => CountHits(arena, HitType.Critical);

    private static float CountHits(Arena arena, HitType type, int gun = 2101, int times = 5000) =>
        Enumerable.Range(0, times).Count(_ => Gun(arena, gun).RollHitType(arena.Hero) == type) / (float)times;

    private static Func<Arena, float> ChanceOf(StatsSecondaryType type) => arena => arena.Hero.Stats.GetStat(type, 0);

    // The largest distance from which the hero fires.
    private static float Reach(Arena arena, AWeapon weapon)
    {
        var (dummy, distance) = (arena.PlaceReadyMonster(Dummy, Vector3.Zero), 15f);
        do
        {
            distance -= 0.1f;
            dummy.Transform.Position = arena.Hero.Transform.Position + new Vector3(distance, 0, 0);
        }
        while (!weapon.IsInRange(dummy));
        dummy.Restore();
        return distance;
    }

    private static float Walk(Arena arena)
    {
        arena.Hero.SetMoveInput(Vector3.UnitY);
        var speed = arena.Hero.GetVelocity().Length();
        arena.Hero.SetMoveInput(Vector3.Zero);
        return speed;
    }

    private static float WithShield(Arena arena, Func<Arena, float> measure)
    {
        arena.Hero.AddShield(100);
        arena.Game.Step(0.1);
        return measure(arena);
    }

    private static (float Speed, float Way, int Count, float BackSec, int Ghosts) Dash(Arena arena)
    {
        var (hero, left, speed, way, count) = (arena.Hero, int.MaxValue, 0f, 0f, 0);
        hero.OnDashCount += now => left = now;
        var since = arena.Game.Runtime.Clock.GameTime;
        for (; left > 0; count++)
        {
            hero.Transform.Position = Vector3.Zero;
            hero.Dash(Vector3.UnitX);
            arena.Game.Step(0.1);
            speed = hero.GetVelocity().Length();
            arena.Game.Step(0.5);
            way = hero.Transform.Position.X;
        }
        var ghosts = arena.Game.FindAll<APlayerGhost>().Count(ghost => ghost.IsActive());
        arena.Game.RunUntil(() => left > 0, 10);
        return (speed, way, count, (float)(arena.Game.Runtime.Clock.GameTime - since), ghosts);
    }

    private static (float Sec, int Grenades, int Guns) LeaveGhosts(Arena arena)
    {
        for (var i = 0; i < 8; i++)
            arena.Hero.LeaveGhost();
        arena.Game.Step(0.5);
        var ghosts = arena.Game.FindAll<APlayerGhost>().Where(ghost => ghost.IsActive()).ToList();
        var (grenades, guns) = (ghosts.Count(ghost => ghost.GetWeapon(1) != null), ghosts.Count(ghost => ghost.GetWeapon(0)?.GetCategory() == WeaponCategory.Fixed));
        var since = arena.Game.Runtime.Clock.GameTime;
        arena.Game.RunUntil(() => !ghosts.Exists(ghost => ghost.IsActive()), 60);
        return ((float)(arena.Game.Runtime.Clock.GameTime - since), grenades, guns);
    }

    private static (float Sec, float Found) InFever(Arena arena, Func<Arena, float> measure)
    {
        arena.Hero.Fever.AddCumulate(float.MaxValue);
        arena.Game.RunUntil(arena.Hero.Fever.IsInFever, 3);
        var since = arena.Game.Runtime.Clock.GameTime;
        var found = measure(arena);
        arena.Game.RunUntil(() => !arena.Hero.Fever.IsInFever(), 60);
        return ((float)(arena.Game.Runtime.Clock.GameTime - since), found);
    }

    // Measures the attack that critical hits can set off.
    private static float StrikeBack(Arena arena) => arena.Hero.GetWeapon(APlayer.CriticalStrikeWeaponIndex) is { } weapon ? Strike(weapon) : 0;

    private static WeaponMagazine FillPerfectly(Arena arena)
    {
        var magazine = Gun(arena).GetMagazine();
        magazine.Reload(perfect: true);
        return magazine;
    }

    // Counts perfect reloads and the grenades that they bring. The hero needs a target, or he does not fire.
    private static (int Perfect, int Grenades) Reload(Arena arena)
    {
        var (gun, slow, perfect, grenades) = (Gun(arena), 0, 0, 0);
        var dummy = arena.PlaceReadyMonster(Dummy, new Vector3(3, 0, 0));
        arena.Hero.Transform.Position = Vector3.Zero;
        gun.OnReload += _ => slow++;
        for (var i = 0; i < 60 * 30; i++)
        {
            dummy.SetHealth(1e9f, 1e9f, 0);
            var rounds = gun.GetMagazine().SetRounds(Math.Min(gun.GetMagazine().GetRounds(), 1));
            arena.Game.Step();
            if (gun.GetMagazine().GetRounds() > rounds)
                perfect++;
            grenades = Math.Max(grenades, arena.Game.FindAll<AProjectileParabola>().Count(one => one.IsActive()));
        }
        dummy.Restore();
        return (perfect - slow, grenades);
    }
}
