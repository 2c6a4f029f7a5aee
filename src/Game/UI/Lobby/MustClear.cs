namespace Game.UI.Lobby;

/// <summary>Tells the player which dungeon has to be cleared before another one can be entered.</summary>
internal static class MustClear
{
    public static void Tell(IPoolable view, int dungeonId, string key = "MustClearStage") =>
        view.GetUIManager().ShowToast(GetText(dungeonId, key));

    public static string GetText(int dungeonId, string key = "MustClearStage") => RowText.GetText(key)
        .Replace("{Value1}", RowText.GetWorldMapName(dungeonId), StringComparison.Ordinal)
        .Replace("{Value2}", RowText.GetDungeonName(dungeonId), StringComparison.Ordinal);
}
