using Game.UI.Gear.Panels;

namespace Game.UI.Weapons.Companions;

/// <summary>Shows the details of a companion.</summary>
[InLobby, InRun]
public sealed class UIPopupMovingWeapon : UIPopupWeapon
{
    public required UIItemPanelMovingWeapon itemPanel;

    protected override ItemType Kind => ItemType.MovingWeapon;

    protected override UIItemPanel Panel => itemPanel;

    /// <summary>Shows a companion that belongs to another player.</summary>
    public void SetUpByIdLevelAndStar(int itemId, int level, int star)
    {
        itemPanel.SetUpById(itemId);
        itemPanel.SetLevel(level);
        itemPanel.SetUpAbilities(itemId, star);
        itemPanel.Refresh();
    }
}
