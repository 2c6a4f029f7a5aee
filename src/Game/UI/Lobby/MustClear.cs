namespace Game.UI.Lobby;

/// <summary>Tells the player what has to be cleared before a dungeon can be entered.</summary>
internal static class MustClear
{
    public static void Tell(IPoolable view, int dungeonId, string key = "MustClearStage") =>
        view.GetUIManager().ShowToast(GetText(dungeonId, key));

    /// <summary>Tells the player which area of the second world has to be cleared before the given one opens.</summary>
    public static void TellArea(IPoolable view, int area) => view.GetUIManager().ShowToast(
        RowText.GetText("MustClearArea", RowText.GetText($"Probe_{DataBase.Current.Tables.FindDungeonArea(area).Condition}")));

    public static string GetText(int dungeonId, string key = "MustClearStage") =>
        RowText.GetText(key, RowText.GetWorldMapName(dungeonId), RowText.GetDungeonName(dungeonId));
}
