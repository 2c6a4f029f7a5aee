namespace Game.Tables.Dungeons;

/// <summary>An expedition on which heroes are sent. They come back with a reward.</summary>
public readonly record struct RowProbe(
    int Id,
    int Area,
    bool Lock,
    int DropId,
    int Exp,
    int Minute, // how many minutes the expedition takes with a single hero
    int ConditionDungeon) : ITableRow // the dungeon that the player must have reached before sending a probe
{
    public bool IsValid() => Id > 0;

    /// <summary>The duration for a group of heroes: each one beyond the first saves a third of the time.</summary>
    public int GetDurationSeconds(int heroCount)
    {
        var alone = Minute * 60;
        return alone - (alone / 3 * (heroCount - 1));
    }
}

public static class ProbeQueries
{
    private static readonly RowKey<RowProbe, int> byId = new(row => row.Id);

    public static RowProbe FindProbe(this ITableStore store, int probeId) => store.FindRow(byId, probeId);
}
