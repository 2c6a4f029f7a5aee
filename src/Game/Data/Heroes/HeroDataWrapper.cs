namespace Game.Data.Heroes;

/// <summary>Reads and changes the stars, added points and relics of one hero.</summary>
public readonly struct HeroDataWrapper(HeroData? data, HeroDatas? heroDatas)
{
    private const int PrimaryPointPerStar = 3;

    private readonly HeroData? _data = data;
    private readonly HeroDatas? _heroDatas = heroDatas;

    public int GetId() => _data?.id ?? 0;

    public int GetStar() => _data?.star ?? 0;

    public void SetStar(int star) => _data!.star = star;

    public int GetAddSTR() => _data?.addSTR ?? 0;

    public int GetAddVIT() => _data?.addVIT ?? 0;

    public int GetAddDEX() => _data?.addDEX ?? 0;

    public int GetAddINT() => _data?.addINT ?? 0;

    public int GetAddLUC() => _data?.addLUC ?? 0;

    // Whoever adds a point asks first whether one is free.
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

    /// <summary>Places all free points as the hero's table row recommends.</summary>
    public void AutoAssignPrimaryPoints() => HeroNewQueries.FindHeroNew(DataBase.Current.Tables, GetId()).AutoAssignPrimaryPoints(
        GetFreePrimaryPoint(), ref _data!.addSTR, ref _data.addDEX, ref _data.addINT, ref _data.addVIT, ref _data.addLUC);

    public IEnumerable<RelicSlotDataWrapper> GetRelicSlots() => (_data?.relicSlotDatas ?? []).Select(slot => new RelicSlotDataWrapper(slot));

    public IEnumerable<RelicSlotDataWrapper> GetOpenRelicSlots()
    {
        var heroDatas = _heroDatas;
        return GetRelicSlots().Where((_, index) => heroDatas?.IsRelicSlotOpen(index) ?? false);
    }

    public RelicSlotDataWrapper GetRelicSlot(int index) => new(_data?.relicSlotDatas[index]);

    public bool IsRelicEquipped(int relicId) => GetRelicSlots().Any(slot => slot.GetId() == relicId);
}
