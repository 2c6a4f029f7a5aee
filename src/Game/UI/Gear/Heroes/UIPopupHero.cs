/*
 * Passes a hero to itemPanel, by uid or by item id, and refreshes the panel after either. OpenFor
 * opens the popup first and then fills it by item id.
 */
using Game.UI.Gear.Panels;
using Game.UI.Items;

namespace Game.UI.Gear.Heroes;

/// <summary>Tells about a hero, wherever it is met.</summary>
[InLobby]
public sealed class UIPopupHero : UIPopup, IItemDetails
{
    public required UIItemPanelHero itemPanel;

    public bool Tells(ItemType type) => type == ItemType.Hero;

    public void OpenFor(int itemId)
    {
        Open();
        SetUpById(itemId);
    }

    public void SetUpByUid(long uid)
    {
        itemPanel.SetUpByUid(uid);
        itemPanel.Refresh();
    }

    public void SetUpById(int heroId)
    {
        itemPanel.SetUpById(heroId);
        itemPanel.Refresh();
    }
}
