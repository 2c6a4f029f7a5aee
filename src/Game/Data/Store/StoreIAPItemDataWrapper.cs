namespace Game.Data.Store;

/// <summary>Reads and changes the purchases of one product; empty when it has no record.</summary>
public readonly struct StoreIAPItemDataWrapper(StoreIAPItemData? data)
{
    private readonly StoreIAPItemData? _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    public bool IsValid() => !string.IsNullOrEmpty(_data?.pid);

    public string GetPid() => _data?.pid ?? "";

    /// <summary>Purchases since the current day, week or month of the product began.</summary>
    public int GetPeriodBuyCount() => _data == null ? 0 : _data.buyCount - _data.checkBuyCount;

    /// <summary>Begins the product's next day, week or month. Returns the number of all its purchases so far.</summary>
    public int ResetPeriodBuyCount() => _data == null ? 0 : _data.checkBuyCount = _data.buyCount;

    public void AddBuyCount() => _data!.buyCount++;

    public bool IsNeverBought() => _data is null or { buyCount: 0 };

    public ScheduleInfoDataWrapper GetSchedule() => new(_data?.scheduleInfo);

    /// <summary>How long a limited offer still runs; 0 when it has no limit.</summary>
    public int GetSecondsLeft() => GetSchedule().IsValid() && !GetSchedule().IsUnset() ? GetSchedule().GetRemainSeconds() : 0;

    /// <summary>Whether the package may be offered now.</summary>
    public bool IsAvailable()
    {
        if (!IsValid())
            return false;
        var row = Tables.FindStorePackageItemByPid(GetPid());
        if (!row.IsValid() || row.Lock)
            return false;
        if (Runtime.Current.Settings.Has(StoredNotes.StoreReview))
            return true;
        return MeetsConditions(row) && !IsUsedUp(row) && (row.RewardType == PackageRewardType.Fixed || HasChoice(row.RewardType));
    }

    private static bool MeetsConditions(RowStorePackageItem row)
    {
        if (Tables.FindDungeon(row.ConditionTopDungeon).IsValid()
            && DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) < row.ConditionTopDungeon)
        {
            return false;
        }
        if (row.ConditionPackage <= 0)
            return true;
        var before = Tables.FindStorePackageItem(row.ConditionPackage);
        return !DataBase.Current.GetStore().GetStoreIAP().FindItem(before.Pid).IsAvailable();
    }

    // Whether the player can choose anything: a package with a choice of heroes needs one that he does not have.
    private static bool HasChoice(PackageRewardType type)
    {
        if (type is < PackageRewardType.SelectHeroC or > PackageRewardType.SelectHeroSS)
            return true;
        var grade = ItemGrade.C + (type - PackageRewardType.SelectHeroC);
        var inventory = DataBase.Current.GetLobby().GetInventory();
        return Tables.GetRows<RowHeroNew>().Any(row => row.Grade == grade && !inventory.HasHero(row.Id));
    }

    private bool IsUsedUp(RowStorePackageItem row) =>
        (row.LimitCount > 0 && GetPeriodBuyCount() >= row.LimitCount)
        || (row.LimitMinute > 0 && GetSchedule().IsValid() && GetSchedule().IsPassed());
}
