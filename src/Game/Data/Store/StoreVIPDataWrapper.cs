namespace Game.Data.Store;

/// <summary>Reads and changes the VIP products that the player has. The first table row of each product tells its benefits.</summary>
public readonly struct StoreVIPDataWrapper(StoreVIPData? data)
{
    private readonly StoreVIPData? _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    public StoreVIPItemDataWrapper FindItem(string pid) => new(_data?.items.Find(item => item.pid == pid));

    /// <summary>Adds a product. If the player still has it from an earlier purchase, its days start over.</summary>
    public void AddItem(string pid)
    {
        RemoveItem(pid);
        _data!.items.Add(new StoreVIPItemData { pid = pid });
    }

    /// <summary>Marks today's reward as claimed, and removes the product after its last day.</summary>
    public void Reward(string pid)
    {
        var item = FindItem(pid);
        item.AddDay();
        if (Tables.FindStoreProductByPid(pid).ProductType == StoreProductType.Consumable
            && StoreVIPItemQueries.IsDayMissing(Tables, pid, item.GetDay()))
        {
            RemoveItem(pid);
        }
        DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.VIPStore).SetToTomorrow();
    }

    public bool HasDungeon2X() => FindRows().Any(row => row.Dungeon2X);

    public bool HasQuickDungeon() => FindRows().Any(row => row.QuickDungeon);

    public bool HasQuickSubDungeon() => FindRows().Any(row => row.QuickSubDungeon);

    public bool HasProbeSlot() => FindRows().Any(row => row.ProbeSlot);

    public int GetMaxActionPoint() => FindRows().Sum(row => row.MaxActionPoint);

    /// <summary>How many seconds sooner an action point grows back thanks to the player's VIP products.</summary>
    public int GetActionPointRegenSec() => FindRows().Sum(row => row.ActionPointRegenSec);

    public int GetCombatRate() => FindRows().Sum(row => row.CombatRate);

    /// <summary>The discount on prices in gems that the player's VIP products give, in per mille.</summary>
    public int GetDiscount() => FindRows().Sum(row => row.Discount);

    public int GetMaxSubDungeonKey() => FindRows().Sum(row => row.MaxSubDungeonKey);

    public List<int> GetIdleDungeonBonusDropIds() =>
        [.. FindRows().Select(row => row.IdleDungeonBonusDropId).Where(id => id != 0).Distinct()];

    /// <summary>Whether the player has bought freedom from advertisements, for good or for a time.</summary>
    public bool IsAdFree()
    {
        if (IsLifeTimeAdFree())
            return true;
        if (!DataBase.Current.IsTimeSynced)
            return false;
        return !DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.AdFree).IsPassed() || FindRows().Any(row => row.AdFree);
    }

    public bool IsLifeTimeAdFree() => _data?.lifeTimeAdFree ?? false;

    public void SetLifeTimeAdFree(bool adFree) => _data!.lifeTimeAdFree = adFree;

    public NewbieVipState GetNewbieVipState(string pid)
    {
        if (DataBase.Current.GetStore().GetStoreIAP().FindItem(pid).IsNeverBought())
            return NewbieVipState.CanBuy;
        return FindItem(pid).IsValid() ? NewbieVipState.Doing : NewbieVipState.Finished;
    }

    private void RemoveItem(string pid) => _data?.items.RemoveAll(item => item.pid == pid);

    private IEnumerable<RowStoreVIPItem> FindRows() => _data?.items.Select(item => Tables.FindStoreVIPItemByPid(item.pid)) ?? [];
}

public readonly struct StoreVIPItemDataWrapper(StoreVIPItemData? data)
{
    private readonly StoreVIPItemData? _data = data;

    public bool IsValid() => !string.IsNullOrEmpty(_data?.pid);

    /// <summary>How many daily rewards of this VIP product the player has claimed.</summary>
    public int GetDay() => _data?.day ?? 0;

    public void AddDay() => _data!.day++;
}

public enum NewbieVipState
{
    CanBuy = 0,
    Doing = 1,
    Finished = 2,
}
