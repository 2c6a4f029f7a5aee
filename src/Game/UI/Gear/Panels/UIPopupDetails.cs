using Game.UI.Items;

namespace Game.UI.Gear.Panels;

/// <summary>Shows the details of one thing, in the same panel as the gear page.</summary>
public abstract class UIPopupDetails : UIPopup, IItemDetails
{
    protected abstract ItemType Kind { get; }

    protected abstract UIItemPanel Panel { get; }

    public bool Tells(ItemType type) => type == Kind;

    public void OpenFor(ItemDataWrapper thing)
    {
        Open();
        Panel.SetUp(thing);
        Panel.Refresh();
    }
}
