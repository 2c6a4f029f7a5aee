namespace Game.UI.Gear.Merging;

/// <summary>Shows all pieces of armour or companions that were levelled up with one press of the button.</summary>
[InLobby]
public sealed class UIEquipGradeUpAllResult : UIGradeUpAllResult
{
    /// <param name="result">the uids of the things that have been levelled up</param>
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
