using Game.Play;
using Game.UI.Lobby.Quick;

namespace Game.UI.Lobby.Entry;

internal static class SideRunSweep
{
    /// <summary>Gives the player the rewards of a side run (a short dungeon beside the campaign) without playing it, and shows them.</summary>
    public static void Give(UIObject view, in RowDungeon dungeon)
    {
        UIQuickSubDungeon? result = dungeon.DungeonSubType switch
        {
            DungeonSubType.Helicopter => view.GetUIManager().FindObject<UIQuickSubDungeonHelicopter>(),
            DungeonSubType.BigPig => view.GetUIManager().FindObject<UIQuickSubDungeonBigPig>(),
            DungeonSubType.Treasure => view.GetUIManager().FindObject<UIQuickSubDungeonTreasure>(),
            _ => null,
        };
        var drops = view.GetMode<LobbyMode>()?.SweepDungeon(dungeon);
        if (drops != null)
            result?.SetUp(drops);
    }
}
