using Game.Sound;

namespace Game.UI.Gear.Merging;

/// <summary>Shows everything that was levelled up with one press of the button.</summary>
public abstract class UIGradeUpAllResult : UIObject
{
    public required UIInventoryItem itemPrefab;
    public required Entity itemRoot;

    private protected ResultCells Cells { get; private set; } = null!;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        itemPrefab.Close();
        Cells = new ResultCells(itemPrefab, itemRoot.Transform);
        SoundKit.AddSound(Entity, GetType().Name, "sound");   // a sound that plays each time that the view opens
        Close();
    }
}
