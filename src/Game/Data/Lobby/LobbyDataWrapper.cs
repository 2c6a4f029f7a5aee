namespace Game.Data.Lobby;

public readonly struct LobbyDataWrapper(LobbyData data)
{
    private readonly LobbyData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    public ActionPointDataWrapper GetActionPointData() => new(_data.actionPointData);

    public InventoryDataWrapper GetInventory() => new(_data?.inventory);

    public HeroDatasWrapper GetHeroDatas() => new(_data.heroDatas);

    public StartItemsDataWrapper GetStartItems() => new(_data.startItems);

    public EquipmentDataWrapper GetEquipment() => new(_data.equipment);

    public FortuneDataWrapper GetFortune() => new(_data.fortune);

    public LaboratoryDataWrapper GetLaboratory() => new(_data.laboratory);

    public RankingDataWrapper GetRanking() => new(_data.ranking);

    public IdleDungeonDataWrapper GetIdleDungeon() => new(_data.idleDungeon);

    /// <summary>Draws another offer of start items, if the player has a refresh left.</summary>
    public void RefreshStartItems()
    {
        if (_data.startItems.refreshCount < 1)
            return;
        _data.startItems.SetUp();
        _data.startItems.refreshCount--;
    }

    /// <summary>Picks the first offer of start items at random, if the save holds no offer yet.</summary>
    public void StockStartItems()
    {
        if (!GetStartItems().GetItems().Any(item => item.GetRow().IsValid()))
            _data.startItems.SetUp();
    }

    /// <summary>The progress of a summon. Its record is made when the summon was never used.</summary>
    public SummonDataWrapper GetSummon(int summonId) =>
        new(_data.summons.FindOrAdd(summon => summon.summonId == summonId, () => SummonData.Default(summonId)));

    public void RefreshFortune() => GetFortune().CheckUnlock();

    /// <summary>How many runes of the kind the player holds that are not set into armour.</summary>
    public int GetFreeRuneAmount(int runeId) =>
        Math.Max(0, GetInventory().GetAmount(runeId) - GetEquipment().CountEquippedRune(runeId));

    public bool HasFreeRune(int runeId) => GetFreeRuneAmount(runeId) > 0;

    /// <summary>Lets the hero wear a new or changed item when it is better than the one in its slot.</summary>
    public void EquipIfBetter(long uid)
    {
        var item = GetInventory().FindItemByUid(uid);
        var row = Tables.FindEquipment(item.GetId());
        if (IsBetter(item, row))
            GetEquipment().SetEquipped(row.Category, uid);
    }

    private bool IsBetter(ItemDataWrapper item, RowEquipment row)
    {
        var worn = GetInventory().FindItemByUid(GetEquipment().GetEquipped(row.Category));
        if (!worn.IsValid())
            return true;
        if (item.GetId() == worn.GetId())
            return item.GetExp() > worn.GetExp();
        if (row.Category == EquipCategory.MovingWeapon)
            return false;   // a companion is never replaced: which one to carry is the player's choice
        var wornRow = Tables.FindEquipment(worn.GetId());
        return wornRow.Category == row.Category && row.ItemGrade > wornRow.ItemGrade;
    }
}
