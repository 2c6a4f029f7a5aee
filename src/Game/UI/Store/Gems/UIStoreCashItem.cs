/*
 * Draws one pack that is sold for gems and handles its purchase. SetUp stores the row id, and the
 * row is looked up by it at each use. A press passes the discounted cost and Buy to the confirming
 * popup; Buy then has the lobby mode make the purchase before it refreshes the views and plays the
 * reward.
 */
using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Store.Gems;

/// <summary>A thing that is sold for gems.</summary>
public sealed class UIStoreCashItem : UIObject
{
    public required Text nameText;
    public required UIItem uiItem;
    public required UICostButton uiCostButton;
    public required UISale uiSale;

    private int id;

    private RowStoreCashItem Row => DataBase.Current.Tables.FindStoreCashItem(id);

    protected override void Init()
    {
        uiCostButton.CheckCost = false;
        uiCostButton.OnClick += OnClickBuy;
    }

    /// <param name="rowId">the id in the table of the shop</param>
    public void SetUp(int rowId)
    {
        id = rowId;
        var row = Row;
        nameText.SetLocalizedText(DataBase.Current.Tables.FindItem(row.ItemId).Name);
        uiItem.SetUp(row.ItemId, row.Amount);
        RefreshCost();
        uiSale.SetUp(row.Sale);
    }

    public void RefreshCost() => uiCostButton.SetUp(ItemIds.Cash, Row.GetDiscountedCost(), disable: false);

    private void OnClickBuy()
    {
        if (Row is var row && row.IsValid())
            this.GetUIManager().FindPopup<UIPopupBuy>()?.SetUp(row.ItemId, row.Amount, ItemIds.Cash, row.GetDiscountedCost(), Buy, null);
    }

    private void Buy()
    {
        // A missing lobby mode gives null, which ends here just like a refused purchase.
        if (this.GetMode<LobbyMode>()?.BuyCashStoreItem(id) != true)
            return;
        this.GetUIManager().FindPage<UIPageLobbyStore>()?.Refresh();
        var row = Row;
        // The card may belong to UIPopupCashStore instead of the shop page, so it also redraws
        // itself.
        SetUp(id);
        this.GetUIManager().FindObject<UIAcquireItem>()?.Play(uiItem.Transform.Position, row.ItemId, row.RewardSplit);
        TrackingEvents.LogNumberedStep(this.GetTracking(), $"cash:{row.ItemId}:{row.Amount}:{row.Amount}");
    }
}
