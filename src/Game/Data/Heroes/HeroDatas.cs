namespace Game.Data.Heroes;

/// <summary>All heroes that have a record, and the relic slots, which they share.</summary>
public sealed class HeroDatas
{
    public const int RelicSlotCount = 5;

    public List<HeroData> heroDatas = [];
    public bool[]? relicSlotOpens;   // absent in old saves until they are taken into use

    public static HeroDatas Default() => new() { relicSlotOpens = DefaultRelicSlotOpens() };

    /// <summary>Slots that cost nothing are open from the start.</summary>
    public static bool[] DefaultRelicSlotOpens()
    {
        var opens = new bool[RelicSlotCount];
        for (var i = 0; i < opens.Length; i++)
            opens[i] = Configs.Current.GetRelicSlotCost(i) == 0;
        return opens;
    }

    internal bool IsRelicSlotOpen(int index) => relicSlotOpens is { } opens && index >= 0 && index < opens.Length && opens[index];
}
