namespace Game.Data.Heroes;

public readonly struct HeroDatasWrapper(HeroDatas data)
{
    private const int FreeRelicSlots = 2;

    private readonly HeroDatas _data = data;

    /// <summary>The record of a hero. It is made when he has none yet.</summary>
    public HeroDataWrapper GetHero(int heroId) =>
        new(_data.heroDatas.FindOrAdd(hero => hero.id == heroId, () => HeroData.Default(heroId)), _data);

    public HeroDataWrapper GetSelected() => GetHero(DataBase.Current.SelectedHero);

    public bool IsRelicSlotOpen(int index) => _data.IsRelicSlotOpen(index);

    public void OpenRelicSlot(int index)
    {
        if (_data.relicSlotOpens is { } opens && index >= 0 && index < opens.Length)
            opens[index] = true;
    }

    /// <summary>The price of the next slot. It depends on how many were bought, not on which slot is opened.</summary>
    public int GetRelicSlotPrice() => Configs.Current.GetRelicSlotCost(FreeRelicSlots + CountBoughtRelicSlots());

    public int CountBoughtRelicSlots()
    {
        var data = _data;
        return Enumerable.Range(0, HeroDatas.RelicSlotCount)
            .Count(index => data.IsRelicSlotOpen(index) && Configs.Current.GetRelicSlotCost(index) > 0);
    }
}
