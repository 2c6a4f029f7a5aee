namespace Game.Tables.Dungeons;

/// <summary>The three stars of a dungeon and their rewards.</summary>
public readonly record struct RowStar(
    int Id, // id of the dungeon
    int StarSec, // the longest time, in seconds, in which the timed star can be earned
    int Reward1, int Reward2, int Reward3, // ids of drop groups
    bool Focus) : ITableRow
{
    public bool IsValid() => Id > 0;

    /// <summary>The reward of the first, second or third star. For 0 stars it is that of the first.</summary>
    public int GetReward(int star) => star switch
    {
        2 => Reward2,
        3 => Reward3,
        _ => Reward1,
    };
}

public static class StarQueries
{
    private static readonly RowKey<RowStar, int> byId = new(row => row.Id);

    public static RowStar FindStar(this ITableStore store, int dungeonId) => store.FindRow(byId, dungeonId);
}
