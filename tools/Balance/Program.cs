using System.Globalization;
using Balance.Days;
using Balance.Tables;

namespace Balance;

/// <summary>
/// Writes the tables that follow from formulas: all of them, or only those that are named. Changes made by hand are overwritten, which
/// shows in the difference. With `days` it prints instead how far players come in thirty days, or in the given number.
/// </summary>
internal static class Program
{
    private static readonly (string File, Func<IEnumerable<object>> Rows)[] files =
    [
        ("Dungeon", () => Boxed(DungeonTables.Dungeons(DungeonTables.First))),
        ("Dungeon2", () => Boxed(DungeonTables.Dungeons(DungeonTables.Second))),
        ("DungeonArea", () => Boxed(DungeonTables.Areas())),
        ("DungeonCombat", () => Boxed(DungeonTables.Combat())),
        ("Stage", DungeonTables.FirstStages),
        ("Stage2", () => Boxed(DungeonTables.SecondStages())),
        ("Star", () => Boxed(DungeonTables.Stars())),
        ("QuickDungeon", () => Boxed(DungeonTables.QuickRuns())),
        ("TreasurePig", () => Boxed(DungeonTables.Pigs())),

        ("SubDungeon", () => Boxed(SideTables.SideRuns())),
        ("SubStage", () => Boxed(SideTables.SideStages())),
        ("SubDungeonKey", () => Boxed(SideTables.Tickets())),
        ("Helicopter", () => Boxed(SideTables.Helicopters())),
        ("RoguelikeDungeon", () => Boxed(SideTables.Towers())),
        ("RoguelikeStage", SideTables.TowerFloors),
        ("TrialBuff", () => Boxed(SideTables.TrialBuffs())),
        ("TrialRisk", () => Boxed(SideTables.TrialRisks())),
        ("Probe", () => Boxed(SideTables.Probes())),
        ("IdleDungeon", () => Boxed(SideTables.IdleCamp())),
        ("Fortune", () => Boxed(SideTables.Fortunes())),
        ("FortuneBuff", () => Boxed(SideTables.FortuneBuffs())),
        ("FortuneLevel", () => Boxed(SideTables.FortuneLevels())),

        ("MonsterNew", () => Boxed(MonsterTables.Monsters())),
        ("HeroNew", () => Boxed(HeroTables.Heroes())),
        ("FeverNew", () => Boxed(HeroTables.Fevers())),
        ("Fever", () => []), // the game reads this table but uses no row of it
        ("AbilityHero", () => Boxed(HeroTables.HeroTalents())),
        ("AbilityMovingWeapon", () => Boxed(HeroTables.CompanionTalents())),

        ("WeaponFixed", () => Boxed(WeaponTables.Guns())),
        ("WeaponMoving", () => Boxed(WeaponTables.Companions())),
        ("WeaponThrow", () => Boxed(WeaponTables.Grenades())),
        ("WeaponFever", () => Boxed(WeaponTables.Fever())),
        ("WeaponHelicopter", () => Boxed(WeaponTables.Helicopter())),
        ("WeaponCriticalStrike", () => Boxed(WeaponTables.CriticalStrikes())),
        ("WeaponMonster", () => Boxed(WeaponTables.Monsters())),
        ("WeaponRoulette", () => Boxed(WeaponTables.Wheels())),

        ("Item", () => Boxed(ItemTables.Items())),
        ("Shop", () => Boxed(ItemTables.RunShops())),
        ("StartItem", () => Boxed(ItemTables.StartItems())),
        ("ItemSpawn", () => Boxed(ItemTables.Spawns())),
        ("ItemDrop", () => Boxed(DropTables.Common())),
        ("ItemDropDungeon", () => Boxed(DropTables.Dungeon())),
        ("ItemDropSubDungeon", () => Boxed(DropTables.SideRuns())),
        ("ItemDropLobby", () => Boxed(DropTables.Lobby())),
        ("ItemDropShop", () => Boxed(DropTables.Shop())),
        ("ItemDropSummon", () => Boxed(DropTables.Summons())),

        ("LevelUp", () => Boxed(GrowthTables.LevelUps())),
        ("Equipment", () => Boxed(GrowthTables.Equipment())),
        ("EquipmentNew", () => Boxed(GrowthTables.ArmourStats())),
        ("EquipmentWeapon", () => Boxed(GrowthTables.CompanionStats())),
        ("EquipmentLevelUp", () => Boxed(GrowthTables.Ladders())),
        ("CollectionItem", () => Boxed(GrowthTables.Album())),
        ("RelicNew", () => Boxed(GrowthTables.Relics())),
        ("Rune", () => Boxed(GrowthTables.Runes())),
        ("StarUpgradeCost", () => Boxed(GrowthTables.Stars())),
        ("StatsSecondary", () => Boxed(GrowthTables.Stats())),

        ("OperationRank", () => Boxed(RankTables.Conditions())),
        ("OperationRankUnlock", () => Boxed(RankTables.Unlocks())),
        ("OperationRankWeapon", () => Boxed(RankTables.Training())),
        ("BaseCampLayer", () => Boxed(RankTables.CampLayers())),
        ("Ranking", () => Boxed(RankTables.Rankings())),
        ("Bot", () => Boxed(RankTables.Rivals())),

        ("Summon", () => Boxed(SummonTables.Summons())),
        ("SummonLevel", () => Boxed(SummonTables.Levels())),

        ("Quest", () => Boxed(QuestTables.Quests())),
        ("GuideQuest", () => Boxed(QuestTables.GuideQuests())),
        ("DailyQuest", () => Boxed(QuestTables.DailyQuests())),
        ("WeeklyQuest", () => Boxed(QuestTables.WeeklyQuests())),
        ("WeeklyReward", () => Boxed(QuestTables.WeeklyGifts())),
        ("BeginnerQuest", () => Boxed(QuestTables.BeginnerQuests())),
        ("BeginnerQuestReward", () => Boxed(QuestTables.BeginnerGifts())),
        ("DynamicQuest", () => Boxed(QuestTables.TimedQuests())),
        ("Achievement", () => Boxed(QuestTables.Achievements())),
        ("PlatformAchievement", () => Boxed(QuestTables.PlatformAchievements())),
        ("DailyAttendance", () => Boxed(QuestTables.Attendance())),
        ("Tutorial", () => Boxed(GuideTables.Hints())),
        ("GrowthGuide", () => Boxed(GuideTables.Advice())),

        ("StoreProduct", () => Boxed(StoreTables.Products())),
        ("StoreIAPItem", () => Boxed(StoreTables.GemPacks())),
        ("StoreCashItem", () => Boxed(StoreTables.CashShelf())),
        ("StoreRandomItem", () => Boxed(StoreTables.RandomShelf())),
        ("StoreAdFree", () => Boxed(StoreTables.AdFree())),
        ("StoreFirstIAP", () => Boxed(StoreTables.FirstPurchase())),
        ("StorePackageItem", () => Boxed(StoreTables.Packages())),
        ("StorePackageReward", () => Boxed(StoreTables.PackageRewards())),
        ("StoreRepeatPackageItem", () => Boxed(StoreTables.RepeatPackages())),
        ("StoreBattlePass", () => Boxed(StoreTables.Pass())),
        ("StoreFund", () => Boxed(StoreTables.Funds())),
        ("StoreVIPItem", () => Boxed(StoreTables.Vip())),
        ("StoreBank", () => Boxed(StoreTables.Bank())),
        ("FreeItem", () => Boxed(StoreTables.Presents())),
    ];

    private static int Main(string[] names)
    {
        if (names is ["days", .. var most])
        {
            DaysReport.Print(most is [var days] ? int.Parse(days, CultureInfo.InvariantCulture) : 30);
            return 0;
        }
        var unknown = names.Except(files.Select(file => file.File)).ToArray();
        if (unknown.Length > 0)
        {
            Console.Error.WriteLine($"No formula fills {string.Join(", ", unknown)}");
            return 1;
        }
        var folder = Directory.CreateDirectory(Path.Combine(Content.Folder, "tables")).FullName;
        foreach (var (file, rows) in files.Where(file => names.Length == 0 || names.Contains(file.File)))
        {
            if (TableFile.Write(Path.Combine(folder, $"{file}.json"), rows()))
                Console.WriteLine($"{file}.json has changed");
        }
        if (names.Length == 0 && FirstEveningFile.Write())
            Console.WriteLine("FixedStages.json has changed");
        return 0;
    }

    private static IEnumerable<object> Boxed<T>(IEnumerable<T> rows)
        where T : struct => rows.Select(row => (object)row);
}
