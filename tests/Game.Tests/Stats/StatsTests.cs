/*
 * Checks the numbers that StatsPlayer derives from heroes, equipment, relics, trials and luck,
 * mostly against the rows of the game's tables. The usual path is to calculate, change one thing
 * in DataBase.Current, calculate again and compare the two lists place by place. Getters of
 * StatsPlayer are read only after such a calculation, so the order of calls matters. Further tests
 * cover the combat rate, which announces its changes through a static handler, and the rolls of
 * chance.
 */
using Game.Stats;
using Game.Tests.Fights;

namespace Game.Tests.Stats;

public sealed class StatsTests
{
    /// <summary>
    /// The order of this list gives the lists from Calculate their meaning: number i belongs to
    /// type i. None is left out because it names no number.
    /// </summary>
    private static readonly List<StatsSecondaryType> types = [.. Enum.GetValues<StatsSecondaryType>().Where(type => type != StatsSecondaryType.None)];

    [Test]
    public void Points_of_the_hero_and_levels_of_the_weapon_make_both_stronger()
    {
        using var arena = new Arena();
        var hero = DataBase.Current.GetLobby().GetHeroDatas().GetHero(1);
        var stats = new StatsPlayer();
        stats.Calculate(1);
        var (health, gun) = (stats.GetStatsHero().HealthMax, arena.Game.Framework.GetTableStore().FindWeaponNew(2101));
        var damage = stats.GetWeaponStats(gun, level: 1, enforce: 0).Damage;

        for (var i = 0; i < 10; i++)
        {
            hero.AddVIT();
            hero.AddSTR();
        }
        stats.Calculate(1);
        // Ten points at a hundredth of 1000 give 10 each, 100 in all.
        Assert.That(stats.GetStatsHero().HealthMax - health, Is.EqualTo(100).Within(0.1), "a hundredth of 1000 for each point");
        // Ten points at 150 / 200 = 0.75 give 7.5, and half again makes 11.25.
        Assert.That(stats.GetWeaponStats(gun, 1, 0).Damage - damage, Is.EqualTo(11.25).Within(0.01), "a two-hundredth of 150 for each point, half again for his prime");
        // The gain from the points stays in. Level 11 is ten above the first, at 6 each, and the
        // two enforcements bring 15 each.
        Assert.That(stats.GetWeaponStats(gun, 11, 2).Damage - damage, Is.EqualTo(11.25 + 60 + 30).Within(0.01), "ten levels and two enforcements");
    }

    [Test]
    public void Each_piece_of_armour_brings_health()
    {
        using var arena = new Arena();
        var (lobby, stats) = (DataBase.Current.GetLobby(), new StatsPlayer());
        foreach (var slot in new[] { EquipCategory.Helmet, EquipCategory.Armor, EquipCategory.Gloves, EquipCategory.Shoes })
        {
            stats.Calculate(1);
            // Pieces from earlier rounds stay on, so both numbers are taken anew each time. Range
            // stands for what armour must leave exactly as it was.
            var (health, range) = (stats.GetStatsHero().HealthMax, stats.GetStat(StatsSecondaryType.Range, 1));
            var piece = DataBase.Current.Tables.GetRows<RowEquipment>().First(row => row.Category == slot).Id;
            lobby.GetInventory().AddItem(piece, 1);
            lobby.GetEquipment().SetEquipped(slot, lobby.GetInventory().FindItem(piece).GetUid());
            stats.Calculate(1);
            Assert.That((stats.GetStatsHero().HealthMax > health, stats.GetStat(StatsSecondaryType.Range, 1) == range), Is.EqualTo((true, true)), $"{slot}");
        }
    }

    [Test]
    public void Each_trial_of_the_tower_improves_its_own_numbers()
    {
        using var arena = new Arena();
        var stats = new StatsPlayer();
        DataBase.Current.StartRoguelikeRun();
        foreach (var trial in Enum.GetValues<TrialType>())
        {
            // Trials add up within the run, so the comparison starts from the state just before
            // this one and not from the beginning.
            var before = Calculate(stats, 1);
            DataBase.Current.GetDungeon().GetRoguelike().SelectTrial(trial);
            var now = Calculate(stats, 1);
            // The order does not matter, but the number of entries does: a type named by two rows
            // of one trial would fail, as it occurs only once among the changed ones.
            Assert.That(types.Where((_, i) => now[i] != before[i]), Is.EquivalentTo(TrialBuffQueries.GetTrialBuffs(DataBase.Current.Tables, trial, 1).Select(row => row.SecondaryType)), $"{trial}");
        }
    }

    [Test]
    public void The_luck_of_the_wheel_ends_when_it_can_be_turned_again()
    {
        using var arena = new Arena();
        var (data, stats) = (DataBase.Current, new StatsPlayer());
        var luck = data.Tables.FindRow<RowFortuneBuff>(row => row.ActionType == FortuneActionType.IncreaseGold);
        data.GetLobby().GetFortune().SetBuff(luck.Id);
        Assert.That((Calculate(hoursLeft: 1), Calculate(hoursLeft: -1)), Is.EqualTo((luck.Value, 0)));

        // Sets the time at which the wheel can be turned again, relative to now. One hour ahead
        // the luck still counts, one hour past it must give 0.
        float Calculate(int hoursLeft)
        {
            data.GetSchedule().GetSchedule(ScheduleDataId.Fortune).SetAt(data.Now.AddHours(hoursLeft));
            stats.Calculate(1);
            return stats.GetFortuneValue(FortuneActionType.IncreaseGold);
        }
    }

    /// <summary>A relic or a lucky day improves the number that it names, and no other.</summary>
    [Test]
    public void Each_relic_and_each_luck_improves_its_own_number()
    {
        using var arena = new Arena();
        var (data, stats) = (DataBase.Current, new StatsPlayer());
        var lobby = data.GetLobby();
        // One gun for each pair of category and subcategory is enough, because bonuses on damage
        // differ only by these.
        var guns = data.Tables.GetRows<RowWeaponNew>().Where(gun => gun.Category is WeaponCategory.Fixed or WeaponCategory.Moving or WeaponCategory.Throw)
            .DistinctBy(gun => (gun.Category, gun.SubCategory)).ToList();
        lobby.GetHeroDatas().OpenRelicSlot(0);
        // Taken once, without relic or luck. Each relic takes the place of the last in the same
        // slot, so this state serves for all of them.
        var (before, damage) = (Calculate(stats, 1), Shoot());
        foreach (var relic in data.Tables.GetRows<RowRelicNew>())
        {
            lobby.GetInventory().AddItem(relic.Id, 1);
            lobby.GetHeroDatas().GetHero(1).GetRelicSlot(0).Equip(relic.Id);
            // An action without a type of its own gives null, and then Check expects that no
            // number changes.
            Check(RelicNewQueries.TryGetSecondaryType(relic.ActionType, out var type) ? type : null, relic.ToString());
        }
        // Empties the slot, or the last relic would be counted together with every luck that
        // follows.
        lobby.GetHeroDatas().GetHero(1).GetRelicSlot(0).Equip(0);
        // Luck works only until this time, so it must lie ahead.
        data.GetSchedule().GetSchedule(ScheduleDataId.Fortune).SetAt(data.Now.AddHours(1));
        foreach (var luck in data.Tables.GetRows<RowFortuneBuff>())
        {
            lobby.GetFortune().SetBuff(luck.Id);
            Check(FortuneBuffQueries.TryGetSecondaryType(luck.ActionType, out var type) ? type : null, luck.ToString());
        }

        // Reads what the last Calculate left in stats. Both callers therefore name Calculate first
        // in their tuple, which is evaluated from left to right.
        List<float> Shoot() => guns.ConvertAll(gun => stats.GetWeaponStats(gun, 1, 0).Damage);

        void Check(StatsSecondaryType? improved, string by)
        {
            var (now, shots) = (Calculate(stats, 1), Shoot());
            Assert.That(types.Where((_, i) => now[i] != before[i]), Is.EqualTo(improved is { } type ? [type] : Array.Empty<StatsSecondaryType>()), by);
            // General damage must strengthen every gun, otherwise only those whose names fit:
            // DamageFixedWeapon goes with the category Fixed, and Damage followed by a subcategory
            // with that one. Null becomes an empty text and fits none.
            Assert.That(guns.Where((_, i) => shots[i] > damage[i]), Is.EqualTo(guns.Where(gun =>
                improved == StatsSecondaryType.Damage || $"{improved}" == $"Damage{gun.SubCategory}" || $"{improved}" == $"Damage{gun.Category}Weapon")), by);
        }
    }

    /// <summary>Checks the numbers with which the hero and his gun fight, and not only the sum of all bonuses.</summary>
    [Test]
    public void Each_star_of_a_hero_or_companion_brings_what_it_promises()
    {
        using var arena = new Arena();
        var (data, stats) = (DataBase.Current, new StatsPlayer());
        var (items, heroes) = (data.GetLobby().GetInventory(), data.GetLobby().GetHeroDatas());
        // One group for each hero or companion, without rows that promise nothing or belong to no
        // star.
        foreach (var promises in data.Tables.GetRows<RowAbility>().Where(row => row is { Star: > 0, Value: not 0 }).GroupBy(row => row.Id))
        {
            items.AddItem(promises.Key, 1);
            var (item, isHero) = (items.FindItem(promises.Key), items.FindItem(promises.Key).IsHero());
            // A companion works only while it is worn and is measured on hero 1, whereas a hero is
            // calculated by his own id.
            if (!isHero)
                data.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, item.GetUid());
            // Stars must come one after another from the first, because AddStar raises a companion
            // by one while SetStar takes the number itself.
            for (var star = 1; star <= promises.Max(row => row.Star); star++)
            {
                var (before, fought) = (Calculate(stats, isHero ? promises.Key : 1), GetFightingNumbers());
                if (isHero)
                    heroes.GetHero(promises.Key).SetStar(star);
                else
                    item.AddStar();
                var now = Calculate(stats, isHero ? promises.Key : 1);
                // Other numbers may change as well. What the rows of this star name must be among
                // them.
                Assert.That(promises.Where(row => row.Star == star).Select(row => row.SecondaryType), Is.SubsetOf(types.Where((_, i) => now[i] != before[i])), $"star {star} of {promises.Key}");
                // A promised type without a field of the same name is passed over here and rests
                // on the check above. Cooldowns improve by falling, all others by rising.
                foreach (var (name, number) in GetFightingNumbers().Where(one => promises.Any(row => row.Star == star && $"{row.SecondaryType}" == one.Key)))
                    Assert.That(name.EndsWith("Cooldown", StringComparison.Ordinal) ? number < fought[name] : number > fought[name], $"{name} with star {star} of {promises.Key}");
            }
        }

        Dictionary<string, float> GetFightingNumbers()
        {
            object[] all = [stats.GetStatsHero(), stats.GetWeaponStats(data.Tables.FindWeaponNew(2101), 1, 0)];
            // Finds the numbers by reflection: public fields named like a type. If hero and gun
            // share a name, the hero's comes first and is kept.
            return all.SelectMany(one => one.GetType().GetFields().Where(field => Enum.TryParse<StatsSecondaryType>(field.Name, out _)).Select(field => (field.Name, Convert.ToSingle(field.GetValue(one)))))
                .DistinctBy(one => one.Name).ToDictionary();
        }
    }

    [Test]
    public void New_strength_is_told_once_and_not_before_a_summon_has_shown_it()
    {
        using var arena = new Arena();
        var rate = arena.Game.Framework.GetCombatRate()!;
        var told = new List<(int, int)>();
        CombatRate.OnChangeHandler += Hear;
        rate.RecalculateCombatRate();
        // The first calculation may itself announce a change, which is no part of this test.
        told.Clear();
        var before = rate.CurrentCombatRate;
        rate.CanRecalculate = false;
        // Makes the weapon stronger while calculation is held back, so there is something to
        // announce later, but neither a call nor a new rate yet.
        DataBase.Current.GetLobby().GetInventory().FindItem(2101).AddExp(9);
        rate.RecalculateCombatRate();
        Assert.That((told.Count, rate.CurrentCombatRate), Is.EqualTo((0, before)));
        rate.CanRecalculate = true;
        rate.RecalculateCombatRate();
        // The second call finds nothing new and must stay silent, so only one pair from the old
        // rate to the new is expected.
        rate.RecalculateCombatRate();
        // The handler is static and would otherwise keep this listener beyond the test.
        CombatRate.OnChangeHandler -= Hear;
        Assert.That(told, Is.EqualTo(new[] { (before, rate.CurrentCombatRate) }));

        void Hear(int from, int to) => told.Add((from, to));
    }

    [Test]
    public void Monsters_are_as_strong_as_the_dungeon_of_the_run_wherever_the_hero_has_come_from()
    {
        using var arena = new Arena(dungeon: 1);
        var rate = arena.Game.Framework.GetCombatRate()!;
        Assert.That(Attack(30), Is.GreaterThan(Attack(1)));

        float Attack(int dungeon)
        {
            DataBase.Current.StartDungeonRun(dungeon, DataBase.Current.Tables.FindDungeon(dungeon).StartStage);
            // The record names dungeon 1 in both calls, so a difference in attack can come only
            // from the dungeon of the run.
            DataBase.Current.GetRecord().SetRecord(RecordType.CurrentDungeon, 1);
            rate.RecalculateCombatRate();
            return rate.MonsterAttackRate;
        }
    }

    [TestCase(1.2f, true)]
    [TestCase(-0.1f, false)]
    public void A_sure_chance_always_comes(float chance, bool expected)
    {
        using var game = new TestGame();
        // A chance above 1 must succeed in all 50 draws, and one below 0 in none.
        Assert.That(Enumerable.Range(0, 50).Select(_ => StatsPlayer.Roll(chance)), Is.All.EqualTo(expected));
    }

    [TestCase(0.25f)]
    [TestCase(1.5f)]
    [TestCase(15)]
    public void A_bonus_on_few_things_is_no_smaller_than_one_on_many(float promised)
    {
        using var game = new TestGame();
        var given = Enumerable.Range(0, 1000).Select(_ => StatsPlayer.RollCount(promised)).ToList();
        // Each draw must lie next to the promise: 0.25 allows the whole numbers 0 and 1, 1.5
        // allows 1 and 2, and 15 allows only 15.
        Assert.That(given, Is.All.EqualTo(promised).Within(0.99f));
        // The average over 1000 draws shows that the fraction is not simply cut off or rounded:
        // for 0.25 about every fourth draw must give 1.
        Assert.That(given.Average(), Is.EqualTo(promised).Within(0.07));
    }

    /// <summary>
    /// Returns a new list on each call, so earlier results remain for comparison. It also leaves
    /// stats calculated for this hero, on which later reads of the hero's and weapon's numbers
    /// depend.
    /// </summary>
    private static List<float> Calculate(StatsPlayer stats, int heroId)
    {
        stats.Calculate(heroId);
        return types.ConvertAll(type => stats.GetStat(type, 0.1f));   // a small base value, because chances cannot rise above their limit
    }
}
