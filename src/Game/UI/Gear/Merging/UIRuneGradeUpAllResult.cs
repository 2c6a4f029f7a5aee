namespace Game.UI.Gear.Merging;

/// <summary>Shows the runes that were made by merging others.</summary>
[InLobby]
public sealed class UIRuneGradeUpAllResult : UIGradeUpAllResult
{
    /// <param name="result">the ids of the new runes, with their amounts</param>
    public void SetUp(Dictionary<int, int> result)
    {
        Open();
        Cells.Show(result, (cell, gained) =>
        {
            cell.SetUp(gained.Key, disable: false);
            cell.SetAmountText(gained.Value);
        });
    }
}
