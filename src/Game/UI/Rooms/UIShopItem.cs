/*
 * Shows an item for sale above its place in the room, with its price and a button to buy it. SetUp
 * fills the card and keeps the price, which is then compared with the gold in the run's inventory,
 * both at once and whenever the item watch reports. What a purchase does is left to the action in
 * OnBuy.
 */
using System.Globalization;
using Engine.UI;
using Game.Fights.Characters;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Rooms;

public sealed class UIShopItem : UIBoneView
{
    public required Button buy;
    public required Text itemNameText;
    public required Text buyPriceText;
    public required Text txtDesc;
    public required UIWeaponInfo weapon;
    public required UIItem item;

    private Action? onBuy;
    private int price;

    /// <summary>The action for the next press of the button. Each press removes it, so that a second press does nothing.</summary>
    public Action? OnBuy
    {
        set => onBuy = value;
    }

    protected override void Init()
    {
        buy.Clicked += () => Once.Call(ref onBuy);
        // The hero's gold can change while the card is open, so the look of the price has to be
        // renewed without another SetUp.
        Entity.Add(new ItemWatch(_ => ShowWhetherHeCanPay()));
    }

    public void SetUp(int itemId, int cost, int amount, ABone target)
    {
        SetUp(target);
        // Must be set before ShowWhetherHeCanPay runs below, which would otherwise judge by the
        // previous item's price.
        price = cost;
        var row = this.GetTableStore().FindItem(itemId);
        itemNameText.Content = RowText.GetText(row.Name);
        buyPriceText.Content = RowText.GetText("Ingame_Buy").Replace("{Value1}", price.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        txtDesc.Entity.SetActive(!ItemCard.IsWeapon(row));   // weapons show their values instead of a description
        txtDesc.SetLocalizedText(row.Desc);
        ShowWhetherHeCanPay();
        ItemCard.Show(weapon, item, row, amount);
        // ItemCard.Show passes the amount only to the simple cell, so weapons that are thrown need
        // their count set here.
        if (row.ItemType == ItemType.ThrowWeapon)
            weapon.SetCount(amount);
    }

    private void ShowWhetherHeCanPay()
    {
        // Gold equal to the price is enough: 50 gold pays for a price of 50.
        var canPay = DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold) >= price;
        buy.LooksDisabled = !canPay;
        buyPriceText.Color = canPay ? Color.White : CostColors.CannotPay;
    }
}
