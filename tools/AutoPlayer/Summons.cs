namespace AutoPlayer;

/// <summary>The summons of the game, by their ids in the tables.</summary>
internal static class Summons
{
    private static DataBase Data => DataBase.Current;

    /// <summary>Whether there is enough of what the next one costs; gems are not spent.</summary>
    public static bool CanPay(int id)
    {
        var exp = Data.GetLobby().GetSummon(id).GetExp();
        var row = id is SummonIds.Parcels or SummonIds.GoldenParcels   // they go in a cycle, one level each
            ? SummonLevelQueries.FindSummonLevel(Data.Tables, id, exp + 1)
            : SummonLevelQueries.FindCurrentLevel(Data.Tables, id, exp);
        return Data.GetLobby().GetInventory().GetAmount(row.CostItemId) >= row.Cost;
    }
}
