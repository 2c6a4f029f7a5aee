namespace Game.UI.Gear.Merging;

/// <summary>Shows everything that has grown at once.</summary>
[InLobby]
public sealed class UIEquipGradeUpAllResult : UIGradeUpAllResult
{
    /// <param name="result">the uids of what has grown</param>
    public void SetUp(List<long> result)
    {
        Open();
        Cells.Show(result, (cell, uid) =>
        {
            cell.SetUp(uid);
            cell.HideMarkers();
        });
    }
}
