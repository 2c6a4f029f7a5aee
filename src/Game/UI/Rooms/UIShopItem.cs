using System.Globalization;
using Engine.UI;
using Game.Fights.Characters;
using Game.UI.Items;

namespace Game.UI.Rooms;

/// <summary>The card above something for sale.</summary>
public sealed class UIShopItem : UIBoneView
{
    public required Button buy;
    public required Text itemNameText;
    public required Text buyPriceText;
    public required UIWeaponInfo weapon;
    public required UIItem item;

    private Action? onBuy;

    /// <summary>What the next press does. Later presses do nothing until this is set again.</summary>
    public Action? OnBuy
    {
        set => onBuy = value;
    }

    protected override void Init() => buy.Clicked += () => Once.Call(ref onBuy);

    public void SetUp(int itemId, int price, int amount, ABone target)
    {
        SetUp(target);
        var row = this.GetTableStore().FindItem(itemId);
        itemNameText.Content = RowText.GetText(row.Name);
        buyPriceText.Content = RowText.GetText("Ingame_Buy").Replace("{Value1}", price.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        ItemCard.Show(weapon, item, row, level: 1, amount);
        if (row.ItemType == ItemType.ThrowWeapon)
            weapon.SetCount(amount);
    }
}
