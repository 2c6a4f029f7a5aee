using Game.UI.Gear.Panels;

namespace Game.UI.Weapons;

/// <summary>Shows the details of a weapon, whether or not the player owns it.</summary>
public abstract class UIPopupWeapon : UIPopupDetails
{
    public override void OpenFor(int itemId)
    {
        Open();
        var item = DataBase.Current.GetLobby().GetInventory().FindItem(itemId);
        if (item.IsOwned())
            SetUpByUid(item.GetUid());
        else
            SetUpById(itemId);
    }
}

/// <summary>Shows the details of a large gun.</summary>
[InLobby, InRun]
public sealed class UIPopupFixedWeapon : UIPopupWeapon
{
    public required UIItemPanelFixedWeapon itemPanel;

    protected override ItemType Kind => ItemType.FixedWeapon;

    protected override UIItemPanel Panel => itemPanel;
}

/// <summary>Shows the details of a grenade.</summary>
[InLobby, InRun]
public sealed class UIPopupThrowWeapon : UIPopupWeapon
{
    public required UIItemPanelThrowWeapon itemPanel;

    protected override ItemType Kind => ItemType.ThrowWeapon;

    protected override UIItemPanel Panel => itemPanel;
}

internal static class GunDetails
{
    /// <summary>Shows the details of a gun whose card was pressed in a collection.</summary>
    public static void ShowGun(this UIObject view, int itemId) => view.GetUIManager().FindPopup<UIPopupFixedWeapon>()?.OpenFor(itemId);
}
