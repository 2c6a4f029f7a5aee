using Game.Play;
using Game.UI.Lobby.Quick;

namespace Game.UI.Lobby.Entry;

/// <summary>Gives what a side run would bring, without playing it.</summary>
internal static class SideRunSweep
{
    public static void Give(UIObject view, in RowDungeon dungeon)
    {
        var tables = DataBase.Current.Tables;
        var row = QuickDungeonQueries.FindQuickDungeon(tables, dungeon.Id);
        var drops = new[] { row.DropId1, row.DropId2, row.DropId3, row.DropId4, row.DropId5, row.DropId6 }
            .Where(dropId => dropId > 0)
            .SelectMany(dropId => ItemDropQueries.RollDrops(tables, dropId))
            .GroupBy(drop => drop.Id)
            .Select(same => new Drop { Id = same.Key, Amount = same.Sum(drop => drop.Amount) })
            .ToList();
        foreach (var drop in drops)
            view.GetMode<LobbyMode>()?.Give(drop.Id, drop.Amount, "QuickSubDungeon");
        UIQuickSubDungeon? result = dungeon.DungeonSubType switch
        {
            DungeonSubType.Helicopter => view.GetUIManager()?.FindObject<UIQuickSubDungeonHelicopter>(),
            DungeonSubType.BigPig => view.GetUIManager()?.FindObject<UIQuickSubDungeonBigPig>(),
            DungeonSubType.Treasure => view.GetUIManager()?.FindObject<UIQuickSubDungeonTreasure>(),
            _ => null,
        };
        result?.SetUp(drops);
        DungeonEntrance.Count(view, dungeon);
    }
}
