using System.Globalization;
using Engine.UI;
using Game.Characters;
using Game.Sound;

namespace Game.UI.Rooms;

/// <summary>The card over an item on the floor: take it, or sell it at once.</summary>
public sealed class UIPickupItem : UIBoneView
{
    public required Button pickup;
    public required Button sell;
    public required Text itemNameText;
    public required Text sellPriceText;
    public required Entity weapon;
    public required Entity item;

    public Action? OnPickup { get; set; }

    public Action? OnSell { get; set; }

    protected override void Init()
    {
        base.Init();
        pickup.Clicked += () =>
        {
            OnPickup?.Invoke();
            ADungeonSound.Instance?.PlayGetItem();
        };
        sell.Clicked += () => OnSell?.Invoke();
    }

    public void SetUp(int itemId, int ammo, int inventoryAmmo, ABone target)
    {
        SetUp(target);
        var row = ItemQueries.FindItem(GetFramework().GetTableStore(), itemId);
        itemNameText.Content = RowText.GetText(row.Name);
        sellPriceText.Content = RowText.GetText("Ingame_Sell").Replace("{Value1}", row.SellPrice.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        sell.Entity.SetActive(row.ItemType is not (ItemType.Equipment or ItemType.Relic));
        ItemPreview.Show(weapon, item, row, ammo + inventoryAmmo > 0 ? $"{ammo}/{inventoryAmmo}" : "");
    }

    public void HideSell() => sell.Entity.SetActive(false);
}
