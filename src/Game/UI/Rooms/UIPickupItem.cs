using System.Globalization;
using Engine.UI;
using Game.Fights.Characters;
using Game.UI.Items;

namespace Game.UI.Rooms;

/// <summary>The card above an item on the floor, with buttons to take it or to sell it.</summary>
public sealed class UIPickupItem : UIBoneView
{
    public required Button pickup;
    public required Button sell;
    public required Text itemNameText;
    public required Text sellPriceText;
    public required UIWeaponInfo weapon;
    public required UIItem item;

    public event Action? OnPickup;

    public event Action? OnSell;

    protected override void Init()
    {
        pickup.Clicked += () => OnPickup?.Invoke();
        sell.Clicked += () => OnSell?.Invoke();
    }

    public void SetUp(int itemId, int ammo, int inventoryAmmo, ABone target)
    {
        (OnPickup, OnSell) = (null, null);   // removes the actions of the item that the card has shown before
        SetUp(target);
        var row = this.GetTableStore().FindItem(itemId);
        itemNameText.Content = RowText.GetText(row.Name);
        sellPriceText.Content = RowText.GetText("Ingame_Sell").Replace("{Value1}", row.SellPrice.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        sell.Entity.SetActive(row.ItemType is not (ItemType.Equipment or ItemType.Relic));
        ItemCard.Show(weapon, item, row, amount: 1);
        if (ammo + inventoryAmmo > 0)
            weapon.SetAmmo(ammo, inventoryAmmo);
    }

    public void HideSell() => sell.Entity.SetActive(false);
}
