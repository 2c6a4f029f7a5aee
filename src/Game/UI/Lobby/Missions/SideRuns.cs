using Game.Services.Ads;

namespace Game.UI.Lobby.Missions;

/// <summary>Finds the side runs (short dungeons beside the campaign) that the player can enter, and counts the tickets for them.</summary>
internal static class SideRuns
{
    private static DataBase Data => DataBase.Current;

    /// <summary>The unlocked side runs of a kind, beginning with the easiest.</summary>
    public static List<RowDungeon> FindOpen(DungeonSubType kind) =>
        [.. FindAll(kind).Where(row => Data.GetOperationRank().IsSubDungeonUnlocked(row.Id))];

    public static IEnumerable<RowDungeon> FindAll(DungeonSubType kind) =>
        Data.Tables.GetRows<RowDungeon>().Where(row => row.IsSubDungeon() && row.DungeonSubType == kind).OrderBy(row => row.Area);

    /// <summary>Counts the tickets that the player has, how many the player can have at most, and the advertisements that can still replace tickets today.</summary>
    public static (int Held, int Most, int Ads) CountTickets(AdService? service)
    {
        var (held, most, ads) = (0, 0, 0);
        foreach (var key in Data.Tables.GetRows<RowSubDungeonKey>())
        {
            var row = Data.Tables.GetRows<RowDungeon>().FirstOrDefault(dungeon => dungeon.CostItemId == key.Id);
            if (!Data.GetOperationRank().IsSubDungeonUnlocked(row.Id))
                continue;
            held += Data.GetLobby().GetInventory().GetAmount(key.Id);
            most += key.GetMaxAmount();
            ads += service?.GetSubDungeonAdCount(row.DungeonSubType) ?? 0;
        }
        return (held, most, ads);
    }
}
