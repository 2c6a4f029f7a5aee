using Game.Sound;
using Game.UI.Gear.Inventory;

namespace Game.UI.Gear.Merging;

/// <summary>Shows everything that has grown at once.</summary>
[InLobby]
public sealed class UIEquipGradeUpAllResult : UIObject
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
        SoundKit.AddSound(Entity, nameof(UIEquipGradeUpAllResult), "sound");   // rings whenever the view opens
        Close();
    }

    /// <param name="result">the uids of what has grown</param>
    public void SetUp(List<long> result)
    {
        cells.Show(result, (cell, uid) =>
        {
            cell.SetUp(uid);
            cell.HideMarkers();
        });
    }
}
