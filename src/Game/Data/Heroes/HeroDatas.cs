namespace Game.Data.Heroes;

/// <summary>Every hero that was ever asked for, and the relic slots open to all of them.</summary>
public sealed class HeroDatas
{
    public const int RelicSlotCount = 5;

    public List<HeroData> heroDatas = [];
    public bool[]? relicSlotOpens;   // absent in old saves until the save is bound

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
