namespace Game.Data.Store;

/// <summary>Hands out the store's records, and brings them up to date once a day.</summary>
public readonly struct StoreDataWrapper(StoreData data)
{
    private const int WeekDays = 7;

    private readonly StoreData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    private static DateTime Now => DataBase.Current.Now;

    public StoreIAPDataWrapper GetStoreIAP() => new(_data?.storeIAPData);

    public StoreRandomDataWrapper GetStoreRandom() => new(_data?.storeRandomData);

    public StoreVIPDataWrapper GetStoreVIP() => new(_data?.storeVIPData);

    public StoreBattlePassDataWrapper GetStoreBattlePass() => new(_data?.storeBattlePassData);

    public StoreSlotDataWrapper GetStoreSlot() => new(_data.storeSlotData);

    public StoreBankDataWrapper GetStoreBank() => new(_data.storeBankData);

    public StoreFreeItemDataWrapper GetStoreFreeItem() => new(_data.storeFreeItemData);

    public StoreFundDataWrapper GetStoreFund() => new(_data.storeFundData);

    /// <summary>Begins whatever is due, such as today's offers, a new season or week, and gives every product a record.</summary>
    public void Refresh()
    {
        RefreshRandomStore();
        BeginSeasons();
        AddPurchaseRecords();
    }

    /// <summary>Begins a new season of the battle pass and a new week of the tower, if the last one is over.</summary>
    public void BeginSeasons()
    {
        RefreshBattlePass();
        RefreshRoguelikeWeek();
    }

    /// <summary>Starts the time of a limited offer. One that has run out does not start again.</summary>
    public void RegiestPackage(string pid)
    {
        var row = Tables.FindStorePackageItemByPid(pid);
        if (!row.IsValid())
            throw new ArgumentException($"{pid} is not a valid package item");
        if (!GetStoreIAP().FindItem(pid).IsValid() && CanTime(row))
            AddPurchaseRecord(new StoreIAPItemData { pid = row.Pid, scheduleInfo = MakeOfferEnd(row) }, "RegiestPackage");
    }

    /// <summary>When packages of that kind can be bought again.</summary>
    public static ScheduleInfoDataWrapper GetPackagePeriod(RepeatPackageType type) => DataBase.Current.GetSchedule().GetSchedule(type switch
    {
        RepeatPackageType.Monthly => ScheduleDataId.PackageMonthly,
        RepeatPackageType.Weekly => ScheduleDataId.PackageWeekly,
        _ => ScheduleDataId.PackageDaily,
    });

    /// <summary>Lets packages of this kind be bought again once their day, week or month is over. Returns false when it is not over yet.</summary>
    public bool RenewPackages(RepeatPackageType type)
    {
        var period = GetPackagePeriod(type);
        if (!period.IsPassed())
            return false;
        var today = Now.Date;
        period.SetAt(type switch
        {
            RepeatPackageType.Monthly => today.AddDays(1 - today.Day).AddMonths(1),
            RepeatPackageType.Weekly => today.AddDays(WeekDays - (((int)today.DayOfWeek + WeekDays - 1) % WeekDays)),   // weekly packages can be bought again from Monday on
            _ => today.AddDays(1),
        });
        if (type == RepeatPackageType.Daily)
            DataBase.Current.GetRecord().SetRecord(RecordType.AdsPackage, 1);   // gives the player one free package a day
        foreach (var row in StoreRepeatPackageItemQueries.GetRepeatPackagesOfType(Tables, type))
            GetStoreIAP().FindItem(row.Pid).ResetPeriodBuyCount();
        return true;
    }

    public void AddPurchaseRecord(StoreIAPItemData record, string source)
    {
        var items = _data.storeIAPData.items;
        var existing = items.Count(item => item.pid == record.pid);
        if (existing == 0)
            items.Add(record);
        else
            Log.Error($"[IAP ADD] Source={source}, PID={record.pid}, ExistingCount={existing}, ");
    }

    // Whether a limited offer can start. Before the time is known its end would lie in the past, and the player would never see it.
    private static bool CanTime(RowStorePackageItem row) => row.LimitMinute <= 0 || DataBase.Current.IsTimeSynced;

    private static ScheduleInfoData MakeOfferEnd(RowStorePackageItem row) =>
        new() { id = ScheduleDataId.PackageStore, at = row.LimitMinute > 0 ? Now.AddMinutes(row.LimitMinute).Ticks : 0 };

    private void RefreshRandomStore()
    {
        var random = GetStoreRandom();
        if (_data.storeRandomData.items.Count > 0 && !random.GetSchedule().IsPassed())
            return;
        _data.storeRandomData.refreshCount = Configs.Current.randomStoreRefreshCount;
        random.Refresh(useRefreshCount: false);
        random.GetSchedule().SetToTomorrow();
    }

    private void RefreshBattlePass()
    {
        if (!GetStoreBattlePass().GetSchedule().IsPassed())
            return;
        SeasonRest.GiveOfPass();
        _data.storeBattlePassData = StoreBattlePassData.Default();
        GetStoreBattlePass().GetSchedule().SetAt(Now.Date.AddDays(StoreBattlePassQueries.GetSeasonDays(Tables)));
    }

    private void AddPurchaseRecords()
    {
        var store = this;
        var topDungeon = DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0);
        var known = _data.storeIAPData.items.Select(item => item.pid).ToHashSet();
        foreach (var row in Tables.GetRows<RowStoreIAPItem>())
            Add(row.Pid, ScheduleInfoData.Default(ScheduleDataId.IAP), "InApp");
        foreach (var row in Tables.GetRows<RowStorePackageItem>())
        {
            if (row.ConditionTopDungeon <= topDungeon && CanTime(row))
                Add(row.Pid, MakeOfferEnd(row), "Package");
        }
        foreach (var row in Tables.GetRows<RowStoreRepeatPackageItem>())
        {
            if (row.PackageType == RepeatPackageType.Ads)
                continue;
            Add(row.Pid, ScheduleInfoData.Default(ScheduleDataId.IAP), "RepeatPackage");
            MatchSlot(row.Pid, 1, row.RewardType1);
            MatchSlot(row.Pid, 2, row.RewardType2);
            MatchSlot(row.Pid, 3, row.RewardType3);
        }
        foreach (var pid in StoreVIPItemQueries.GetVIPPids(Tables))
            Add(pid, null, "VIP");
        foreach (var pid in StoreBattlePassQueries.GetBattlePassPids(Tables))
            Add(pid, ScheduleInfoData.Default(ScheduleDataId.BattlePass), "BattlePass");
        foreach (var row in Tables.GetRows<RowStoreAdFree>())
            Add(row.Pid, null, "AdFree");
        foreach (var row in Tables.GetRows<RowStoreBank>())
            Add(row.Pid, null, "Bank");
        foreach (var pid in StoreFundQueries.GetFundPids(Tables))
            Add(pid, null, "Fund");

        void Add(string pid, ScheduleInfoData? schedule, string source)
        {
            if (known.Add(pid))
                store.AddPurchaseRecord(new StoreIAPItemData { pid = pid, scheduleInfo = schedule }, source);
        }
    }

    private void MatchSlot(string pid, int slot, PackageRewardType type)
    {
        if (type == PackageRewardType.Fixed)
            GetStoreSlot().RemoveItem(pid, slot);
        else
            GetStoreSlot().GetItem(pid, slot);
    }

    private void RefreshRoguelikeWeek()
    {
        var schedule = DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.Roguelike);
        if (!schedule.IsPassed())
            return;
        SeasonRest.GiveOfTower();
        schedule.SetAt(Now.Date.AddDays(WeekDays));
        var records = DataBase.Current.GetRecord();
        records.SetRecord(RecordType.TopRoguelikeBefore, Math.Max(records.GetRecord(RecordType.TopRoguelikeBefore, 0), records.GetRecord(RecordType.TopRoguelike, 0)));
        records.SetRecord(RecordType.TopRoguelike, 0);
        GetStoreFund().GetFundItem(FundCategory.Roguelike).ResetRewards();
        foreach (var row in Tables.GetRows<RowStoreFund>())
        {
            if (row.Category == FundCategory.Roguelike)
                GetStoreIAP().FindItem(row.Pid).ResetPeriodBuyCount();
        }
    }
}
