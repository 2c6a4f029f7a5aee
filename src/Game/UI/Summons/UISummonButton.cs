using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Summons;

/// <summary>The button that leads to a summon, with the price of the next draw.</summary>
public sealed class UISummonButton : UIObject
{
    private const int TenTimes = 10;

    public int summonId = 1;
    public required Button button;
    public required UIIcon icon;
    public required Text costText;
    public required Entity redDot;

    public event Action? OnClick;

    protected override void Init()
    {
        button.Clicked += OnClickButton;
        Entity.Add(new ItemWatch(OnItemChanged));
    }

    public void SetUp()
    {
        var (tables, lobby) = (DataBase.Current.Tables, DataBase.Current.GetLobby());
        var inventory = lobby.GetInventory();
        var row = lobby.GetSummon(summonId).GetLevel();
        var held = inventory.GetAmount(row.CostItemId);
        icon.SetUp(tables.FindItem(row.CostItemId).Icon);
        costText.Content = $"{CostColors.Mark(NumberFormat.FormatShort(held), held < row.Cost)}/{row.Cost}";
        if (row.CostItemId == ItemIds.GunTicket)
        {
            var elite = tables.FindSummonLevel(SummonIds.Elite, 1);
            redDot.SetActive(inventory.GetAmount(elite.CostItemId) >= elite.Cost || held >= TenTimes * row.Cost);
            return;
        }
        redDot.SetActive(held >= row.Cost);
        button.LooksDisabled = held < row.Cost;
        if (held < row.Cost)
            OfferGems();
    }

    private void OfferGems()
    {
        var (tables, inventory) = (DataBase.Current.Tables, DataBase.Current.GetLobby().GetInventory());
        var row = tables.FindSummonLevel(SummonIds.Relics, 1);
        var gems = StoreCashItemQueries.GetGemPrice(tables, row.CostItemId, row.Cost);
        if (gems == 0)
            return;
        icon.SetUp(tables.FindItem(ItemIds.Cash).Icon);
        button.LooksDisabled = inventory.GetAmount(ItemIds.Cash) < gems;
        costText.Content = CostColors.Mark($"{gems}", button.LooksDisabled);
    }

    private void OnItemChanged(int itemId)
    {
        if (Entity.ActiveInHierarchy && DataBase.Current.Tables.FindItem(itemId).ItemType == ItemType.Currency)
            SetUp();
    }

    private void OnClickButton() => OnClick?.Invoke();
}
