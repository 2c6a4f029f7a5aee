using Game.Services.Ads;

namespace Game.UI.Lobby.Missions;

/// <summary>Finds the side runs (short dungeons beside the campaign) that the player can enter, and counts the tickets for them.</summary>
internal static class SideRuns
{
    // The kinds that come after the first, each with the lesson that is known once the player has seen it in the list.
    private static readonly (DungeonSubType Kind, int Seen)[] laterKinds = [(DungeonSubType.Helicopter, Lesson.SkyWatchSeen), (DungeonSubType.Treasure, Lesson.VaultSeen)];

    private static DataBase Data => DataBase.Current;

    /// <summary>The unlocked side runs of a kind, beginning with the easiest.</summary>
    public static List<RowDungeon> FindOpen(DungeonSubType kind) =>
        [.. FindAll(kind).Where(row => Data.GetOperationRank().IsSubDungeonUnlocked(row.Id))];

    /// <summary>Whether there is a kind of side run that the player has not seen in the list yet.</summary>
    public static bool HasNewKind() => FindNewKinds().Any();

    public static void SetSeen()
    {
        foreach (var (_, seen) in FindNewKinds())
            Data.GetTutorial().Complete(seen);
    }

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

    private static List<(DungeonSubType Kind, int Seen)> FindNewKinds() =>
        [.. laterKinds.Where(kind => FindOpen(kind.Kind).Count > 0 && !Data.GetTutorial().IsCompleted(kind.Seen))];
}
