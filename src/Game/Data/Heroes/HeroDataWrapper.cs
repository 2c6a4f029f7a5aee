namespace Game.Data.Heroes;

public readonly struct HeroDataWrapper(HeroData? data, HeroDatas? heroDatas)
{
    private const int PrimaryPointPerStar = 3;

    private readonly HeroData? _data = data;
    private readonly HeroDatas? _heroDatas = heroDatas;

    private static ITableStore Tables => DataBase.Current.Tables;

    private static InventoryDataWrapper Inventory => DataBase.Current.GetLobby().GetInventory();

    public int GetId() => _data?.id ?? 0;

    public int GetStar() => _data?.star ?? 0;

    public void SetStar(int star) => _data!.star = star;

    /// <summary>What the next star costs; empty when the hero has all of them.</summary>
    public RowStarUpgradeCost FindNextStar() => Tables.FindNextStar(StarType.Hero, GetId(), GetStar());

    public bool CanStarUp() => Inventory.GetAmount(GetId()) > 0 && Inventory.CanPay(FindNextStar());

    public int GetAddSTR() => _data?.addSTR ?? 0;

    public int GetAddVIT() => _data?.addVIT ?? 0;

    public int GetAddDEX() => _data?.addDEX ?? 0;

    public int GetAddINT() => _data?.addINT ?? 0;

    public int GetAddLUC() => _data?.addLUC ?? 0;

    // Adds a point to the hero's strength. Callers check first that he has a point left to place.
    public void AddSTR() => _data!.addSTR++;

    public void AddVIT() => _data!.addVIT++;

    public void AddDEX() => _data!.addDEX++;

    public void AddINT() => _data!.addINT++;

    public void AddLUC() => _data!.addLUC++;

    public int GetAddedPrimaryPoint() => GetAddSTR() + GetAddVIT() + GetAddDEX() + GetAddINT() + GetAddLUC();

    public int GetFreePrimaryPoint() => (GetStar() * PrimaryPointPerStar) - GetAddedPrimaryPoint();

    public bool HasFreePrimaryPoint() => GetFreePrimaryPoint() > 0;

    public bool HasAddedPrimaryPoint() => GetAddedPrimaryPoint() > 0;

    public void ResetPrimaryPoints() =>
        _data!.addSTR = _data.addVIT = _data.addDEX = _data.addINT = _data.addLUC = 0;

    /// <summary>The hero's value of a stat: his own, the points that the player has added, and the runes.</summary>
    public int GetPrimary(StatsPrimaryType type)
    {
        var row = Tables.FindHeroNew(GetId());
        var own = type switch
        {
            StatsPrimaryType.STR => row.BaseSTR + GetAddSTR(),
            StatsPrimaryType.DEX => row.BaseDEX + GetAddDEX(),
            StatsPrimaryType.INT => row.BaseINT + GetAddINT(),
            StatsPrimaryType.VIT => row.BaseVIT + GetAddVIT(),
            StatsPrimaryType.LUC => row.BaseLUC + GetAddLUC(),
            _ => 0,
        };
        return own + DataBase.Current.GetLobby().GetEquipment().GetRunePrimaryStat(type);
    }

    /// <summary>Places all points that the hero has left, as his table row recommends.</summary>
    public void AutoAssignPrimaryPoints() => Tables.FindHeroNew(GetId()).AutoAssignPrimaryPoints(
        GetFreePrimaryPoint(), ref _data!.addSTR, ref _data.addDEX, ref _data.addINT, ref _data.addVIT, ref _data.addLUC);

    public IEnumerable<RelicSlotDataWrapper> GetRelicSlots() => (_data?.relicSlotDatas ?? []).Select(slot => new RelicSlotDataWrapper(slot));

    public IEnumerable<RelicSlotDataWrapper> GetOpenRelicSlots()
    {
        var heroDatas = _heroDatas;
        return GetRelicSlots().Where((_, index) => heroDatas?.IsRelicSlotOpen(index) ?? false);
    }

    public RelicSlotDataWrapper GetRelicSlot(int index) => new(_data?.GetRelicSlot(index));

    /// <summary>Whether the slot is open and empty, and the player has a relic that the hero does not wear.</summary>
    public bool CanEquipRelic(int slot)
    {
        var hero = this;
        return DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Relic)
            && _heroDatas?.IsRelicSlotOpen(slot) == true && GetRelicSlot(slot).IsEmpty()
            && Inventory.GetRelicItems().Any(relic => !hero.IsRelicEquipped(relic.GetId()));
    }

    public bool CanEquipAnyRelic() => Enumerable.Range(0, HeroDatas.RelicSlotCount).Any(CanEquipRelic);

    public bool IsRelicEquipped(int relicId) => GetRelicSlots().Any(slot => slot.GetId() == relicId);
}
