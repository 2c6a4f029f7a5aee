namespace Balance.World;

/// <summary>A side run with one room. Each kind has four steps, which come with ranks of the camp, and gives two tickets a day.</summary>
internal sealed record SideRun(DungeonSubType Kind, int Ticket, int Tier, int Rank, int Prize)
{
    private static readonly (DungeonSubType Kind, int Ticket, int[] Ranks, int[] Prizes)[] kinds =
    [
        (DungeonSubType.Helicopter, FlightTicket, [8, 12, 15, 18], [2, 3, 4, 5]), // gun tickets
        (DungeonSubType.BigPig, BaitCheese, [6, 11, 14, 17], [300, 1000, 2500, 5000]), // scrap
        (DungeonSubType.Treasure, VaultTicket, [10, 13, 16, 19], [15, 30, 45, 60]), // plans
    ];

    public static readonly SideRun[] All =
        [.. kinds.SelectMany(kind => Enumerable.Range(0, 4).Select(i => new SideRun(kind.Kind, kind.Ticket, i + 1, kind.Ranks[i], kind.Prizes[i])))];

    public int Id => Ticket + Tier - 1;

    /// <summary>The dungeon that gives the required rank. The run is as hard as that dungeon.</summary>
    public int Dungeon => Curve.DungeonOfRank(Rank);
}
