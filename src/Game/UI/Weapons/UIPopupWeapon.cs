using Game.UI.Gear.Panels;
using Game.UI.Items;

namespace Game.UI.Weapons;

/// <summary>Tells all about one weapon, the player's or any other.</summary>
public abstract class UIPopupWeapon : UIPopup, IItemDetails
{
    protected abstract ItemType Kind { get; }

    protected abstract UIItemPanel Panel { get; }

    public bool Tells(ItemType type) => type == Kind;

    public void OpenFor(int itemId)
    {
        Open();
        var item = DataBase.Current.GetLobby().GetInventory().FindItem(itemId);
        if (item.IsOwned())
            SetUpByUid(item.GetUid());
        else
            SetUpById(itemId);
    }

    public void SetUpByUid(long uid)
    {
        Panel.SetUpByUid(uid);
        Panel.Refresh();
    }

    public void SetUpById(int itemId)
    {
        Panel.SetUpById(itemId);
        Panel.Refresh();
    }
}

/// <summary>A large gun.</summary>
[InLobby, InRun]
public sealed class UIPopupFixedWeapon : UIPopupWeapon
{
    public required UIItemPanelFixedWeapon itemPanel;

    protected override ItemType Kind => ItemType.FixedWeapon;

    protected override UIItemPanel Panel => itemPanel;
}

/// <summary>A grenade.</summary>
[InLobby, InRun]
public sealed class UIPopupThrowWeapon : UIPopupWeapon
{
    public required UIItemPanelThrowWeapon itemPanel;

    protected override ItemType Kind => ItemType.ThrowWeapon;

    protected override UIItemPanel Panel => itemPanel;
}

internal static class GunDetails
{
    /// <summary>For the cards of a collection.</summary>
    public static void ShowGun(this UIObject view, int itemId) => view.GetUIManager()?.FindPopup<UIPopupFixedWeapon>()?.OpenFor(itemId);
}
