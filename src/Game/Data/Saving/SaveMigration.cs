using Game.Platform.Games;

namespace Game.Data.Saving;

/// <summary>Brings a save of an older version up to the current form. Each step names the last version that needs it; the steps run in this order.</summary>
internal static class SaveMigration
{
    private static readonly (int LastVersion, Action<DataBase, UserData> Run)[] steps =
    [
        (49, RemoveInvalidItems),
        (49, GrantStarRewardHeroes),
        (49, RemoveInvalidProbes),
        (49, CleanStorePurchases),
        (49, RecountStudyMastery),
        (51, ReportPlatformProgress),
        (51, RebuildOperationRank),
        (51, RenumberEquipment),
        (58, ConvertMovingWeaponEquipment),
        (58, RefundHeroStars),
        (70, ShareRelicSlots),
        (70, RemoveInvalidStars),
        (91, MergeStorePurchases),
    ];

    /// <param name="dataBase">already uses the save, so that its wrappers work</param>
    /// <param name="data">the save</param>
    /// <param name="version">the version that stored the save</param>
    public static void MigrateSave(DataBase dataBase, UserData data, int version)
    {
        if (version is <= 0 or UserData.CurrentVersion)
            return;
        dataBase.ClearDungeonData();   // ends the run, because the rooms of its dungeon may have changed since that version
        foreach (var step in steps)
        {
            if (version <= step.LastVersion)
                step.Run(dataBase, data);
        }
    }

    private static void RemoveInvalidItems(DataBase dataBase, UserData data) =>
        data.lobby.inventory.items.RemoveAll(item => !dataBase.Tables.FindItem(item.id).IsValid());

    // Some stars now give a hero instead of another reward. Players who have claimed those stars get the hero too.
    private static void GrantStarRewardHeroes(DataBase dataBase, UserData data)
    {
        foreach (var star in data.worldMap.dungeonStars)
        {
            var row = dataBase.Tables.FindStar(star.DungeonId);
            if (!row.IsValid())
                continue;
            foreach (var (isRewarded, dropId) in (ReadOnlySpan<(bool, int)>)
                [(star.Rewarded1, row.Reward1), (star.Rewarded2, row.Reward2), (star.Rewarded3, row.Reward3)])
            {
                if (isRewarded)
                    GrantDropHero(dataBase, dropId);
            }
        }
    }

    private static void GrantDropHero(DataBase dataBase, int dropId)
    {
        var hero = dataBase.Tables.FindHeroNew(ItemDropQueries.RollDrops(dataBase.Tables, dropId).FirstOrDefault().Id);
        var inventory = dataBase.GetLobby().GetInventory();
        if (hero.IsValid() && !inventory.HasHero(hero.Id))
            inventory.AddItem(hero.Id, 1);
    }

    private static void RemoveInvalidProbes(DataBase dataBase, UserData data) =>
        data.worldMap.probes.RemoveAll(probe => !dataBase.Tables.FindProbe(probe.Id).IsValid());

    private static void CleanStorePurchases(DataBase dataBase, UserData data)
    {
        var (items, seen) = (data.store.storeIAPData.items, new HashSet<string>());
        items.RemoveAll(item => !seen.Add(item.pid));
        items.RemoveAll(item => !dataBase.Tables.FindStoreProductByPid(item.pid).IsValid());
        foreach (var item in items)
        {
            if (item.scheduleInfo is { at: > 0 } && dataBase.Tables.FindStorePackageItemByPid(item.pid).LimitMinute == 0)
                item.scheduleInfo = ScheduleInfoData.Default(ScheduleDataId.PackageStore);
        }
    }

    private static void RecountStudyMastery(DataBase dataBase, UserData data)
    {
        var studied = data.lobby.laboratory.list
            .Where(element => dataBase.Tables.FindLaboratory(element.Id, 1).Type == LaboratoryType.Mastery)
            .Sum(element => Math.Max(0, element.Level - 1));
        dataBase.GetRecord().SetRecord(RecordType.StudyMastery, studied);
    }

    private static void ReportPlatformProgress(DataBase dataBase, UserData data)
    {
        PlatformAchievements.Login();
        PlatformAchievements.ReportTutorial();
        PlatformAchievements.ReportMonsterKill();
        PlatformAchievements.ReportBossKill();
        PlatformAchievements.ReportDungeonClear();
        PlatformAchievements.ReportHardClear();
        PlatformAchievements.ReportStarCount();
        PlatformAchievements.ReportHeroCount();
        PlatformAchievements.ReportSummonRelic();
        PlatformAchievements.ReportCombatRate();
        PlatformLeaderboard.ReportScore(dataBase.GetRecord().GetRecord(RecordType.CombatRate, 0));
    }

    // The rank was added after the dungeons: players get the rank that fits their progress, and guns trained to one level.
    private static void RebuildOperationRank(DataBase dataBase, UserData data)
    {
        const int HighestRank = 23;
        if (data.operationRank.Level != 1)
            return;
        var topDungeon = dataBase.GetRecord().GetRecord(RecordType.TopDungeon, 0);
        var ranks = dataBase.Tables.GetRows<RowOperationRank>().ToList();
        var reached = ranks.FindIndex(row => row.Dungeon > topDungeon) is >= 0 and var index ? ranks[index] : ranks.LastOrDefault();
        if (reached.IsValid())
            data.operationRank.Level = Math.Min(reached.Level, HighestRank);
        var rank = dataBase.GetOperationRank();
        rank.RefreshUnlocks();
        rank.LevelWeaponBands();
    }

    private static void RenumberEquipment(DataBase dataBase, UserData data)
    {
        foreach (var item in dataBase.GetLobby().GetInventory().GetEquipmentItems().ToList())
        {
            var row = dataBase.Tables.FindEquipment(item.GetId());
            if (row.IsValid() && row.Change != item.GetId())
                item.SetId(row.Change);
        }
    }

    // Companions used to be worn like armour. Each becomes a companion of the first grade of its family, and the hero carries the last one.
    private static void ConvertMovingWeaponEquipment(DataBase dataBase, UserData data)
    {
        var (items, amounts) = (data.lobby.inventory.items, new Dictionary<int, int>());
        foreach (var item in items)
        {
            var row = dataBase.Tables.FindEquipmentNew(item.id);
            if (row is not { Id: > 0, Category: EquipCategory.MovingWeapon })
                continue;
            var primary = dataBase.Tables.FindEquipmentNew(row.PrimaryEquipment).Id;
            amounts[primary] = amounts.GetValueOrDefault(primary) + Math.Clamp(item.exp + row.Exp, 0, 1);
        }
        items.RemoveAll(item => dataBase.Tables.FindEquipmentNew(item.id) is { Id: > 0, Category: EquipCategory.MovingWeapon });
        foreach (var (id, amount) in amounts)
        {
            var item = ItemData.Default(id, amount, exp: 0);
            items.Add(item);
            dataBase.GetLobby().GetEquipment().SetEquipped(EquipCategory.MovingWeapon, item.uid);
        }
    }

    private static void RefundHeroStars(DataBase dataBase, UserData data)
    {
        var inventory = dataBase.GetLobby().GetInventory();
        foreach (var hero in data.lobby.heroDatas.heroDatas)
        {
            var abilities = AbilityQueries.GetStarAbilities(dataBase.Tables, hero.id, int.MaxValue);
            if (!abilities.Any())
                continue;   // the tables list no stars for this hero, so nobody can tell whether he has too many
            for (var most = abilities.Max(row => row.Star); hero.star > most;)
            {
                var cost = dataBase.Tables.FindStarUpgradeCost(StarType.Hero, --hero.star);
                if (cost.Cost1 > 0)
                    inventory.AddItem(cost.CostItemId1, cost.Cost1);
                if (cost.Cost2 > 0)
                    inventory.AddItem(cost.CostItemId2, cost.Cost2);
            }
        }
    }

    // Each hero used to have relic slots of his own. Now one payment opens a slot for all heroes, and the player gets back what he has paid
    // beyond that.
    private static void ShareRelicSlots(DataBase dataBase, UserData data)
    {
        const int FirstPaidSlot = 2;
        var costs = Configs.Current.relicSlotCost;
        var opens = HeroDatas.DefaultRelicSlotOpens();
        var paid = 0;
        foreach (var hero in data.lobby.heroDatas.heroDatas)
        {
            for (var i = 0; i < Math.Min(hero.relicSlotDatas?.Length ?? 0, opens.Length); i++)
            {
                if (hero.relicSlotDatas![i] is not { isOpen: true } || costs[i] <= 0)
                    continue;
                opens[i] = true;
                paid += costs[i];
            }
        }
        data.lobby.heroDatas.relicSlotOpens = opens;
        var bought = opens.Where((isOpen, i) => isOpen && costs[i] > 0).Count();
        var owed = costs.Skip(FirstPaidSlot).Take(bought).Sum();
        if (paid > owed)
            dataBase.GetLobby().GetInventory().AddItem(ItemIds.Cash, paid - owed);
    }

    private static void RemoveInvalidStars(DataBase dataBase, UserData data)
    {
        data.worldMap.dungeonStars.RemoveAll(star => !dataBase.Tables.FindStar(star.DungeonId).IsValid());
        dataBase.GetRecord().SetRecord(RecordType.StarCount, dataBase.GetWorldMap().GetTotalStars());
    }

    private static void MergeStorePurchases(DataBase dataBase, UserData data)
    {
        var first = new Dictionary<string, StoreIAPItemData>();
        data.store.storeIAPData.items.RemoveAll(item =>
        {
            if (string.IsNullOrEmpty(item.pid) || first.TryAdd(item.pid, item))
                return false;
            var kept = first[item.pid];
            kept.buyCount = (int)Math.Min((long)kept.buyCount + item.buyCount, int.MaxValue);
            return true;
        });
    }
}
