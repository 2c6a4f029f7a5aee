using Game.Sound;
using Game.UI.Gear.Inventory;

namespace Game.UI.Gear.Merging;

/// <summary>Shows the runes that others were turned into.</summary>
[InLobby]
public sealed class UIRuneGradeUpAllResult : UIObject
{
    public required UIInventoryItem itemPrefab;
    public required Entity itemRoot;

    private ResultCells cells = null!;

    protected override void Init()
    {
        base.Init();
        this.GetUIManager()?.AddObject(this);
        itemPrefab.Close();
        cells = new ResultCells(itemPrefab);
        SoundKit.AddSound(Entity, nameof(UIRuneGradeUpAllResult), "sound");   // rings whenever the view opens
        Close();
    }

    /// <param name="result">how many of which rune there are more</param>
    public void SetUp(Dictionary<int, int> result)
    {
        cells.Show(result, (cell, gained) =>
        {
            cell.SetUp(gained.Key, disable: false);
            cell.SetAmountText(gained.Value);
        });
    }
}
