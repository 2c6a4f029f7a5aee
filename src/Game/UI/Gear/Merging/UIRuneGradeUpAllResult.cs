namespace Game.UI.Gear.Merging;

/// <summary>Shows the runes that others were turned into.</summary>
[InLobby]
public sealed class UIRuneGradeUpAllResult : UIGradeUpAllResult
{
    /// <param name="result">how many of which rune there are more</param>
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
