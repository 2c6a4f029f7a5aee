/*
 * Draws one card of today's offers and sells what is on it. The card stores only its place in the
 * list and looks up the offer and its table row again at each use, so SetUp has to set the place
 * first. A press leads to Buy in one of three ways: at once if the offer is free, through the
 * confirming popup if it has a price, or after a watched advertisement. Buy asks the lobby mode
 * for the purchase, then redraws the card.
 */
using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Store.Bargains;

/// <summary>One of today's offers, which can be taken once: free, for an advertisement or for a currency.</summary>
public sealed class UIStoreRandomItem : UIObject
{
    public required Text nameText;
    public required UIItem uiItem;
    public required UICostButton uiCostButton;
    public required UISale uiSale;
    public required Entity soldOut;
    public required Entity redDot;
    public required Entity newItem;
    public required Button buyAds;

    private int index;

    private StoreRandomItemDataWrapper Offer => DataBase.Current.GetStore().GetStoreRandom().GetItem(index);

    private RowStoreRandomItem Row => DataBase.Current.Tables.FindStoreRandomItem(Offer.GetId());

    protected override void Init()
    {
        uiCostButton.CheckCost = false;
        uiCostButton.OnClick += OnClickBuy;
        buyAds.Clicked += OnClickAd;
    }

    /// <param name="place">the place among today's offers</param>
    public void SetUp(int place)
    {
        index = place;
        var (row, offer) = (Row, Offer);
        if (!row.IsValid())
        {
            Close();   // the table of offers no longer contains this one
            return;
        }
        nameText.SetLocalizedText(DataBase.Current.Tables.FindItem(row.ItemId).Name);
        uiItem.SetUp(row.ItemId, row.Amount);
        RefreshCost();
        // The two buttons exclude each other. An offer for an advertisement shows only buyAds
        // until it is sold out; then the cost button takes its place, and a press on it just
        // brings the sold-out message.
        buyAds.Entity.SetActive(offer.IsAbleAds() && !offer.IsSoldOut());
        uiCostButton.Entity.SetActive(!buyAds.Entity.ActiveSelf);
        uiSale.SetUp(buyAds.Entity.ActiveSelf ? 0 : row.Sale);   // an offer for an advertisement has no price that could be reduced
        soldOut.SetActive(offer.IsSoldOut());
        redDot.SetActive(row.Free && !offer.IsSoldOut());
        newItem.SetActive(!offer.IsSoldOut() && IsNew(row.ItemId));
    }

    public void RefreshCost()
    {
        var row = Row;
        var cost = row.GetDiscountedCost();
        uiCostButton.SetUp(row.CostItemId, cost, disable: false);
        // A cost below 1 counts as free, here and in OnClickBuy: at 0 the currency icon is hidden
        // and the press skips the confirming popup.
        uiCostButton.button.ShowAsMain(cost < 1);
        if (cost < 1)
            uiCostButton.icon.Close();
    }

    /// <summary>
    /// SetUp can close the card before it has updated buyAds, so the state of that button alone
    /// proves nothing.
    /// </summary>
    public bool IsAdBuyShown() => Entity.ActiveSelf && buyAds.Entity.ActiveSelf;

    private static bool IsNew(int itemId) => DataBase.Current.Tables.FindItem(itemId).ItemType switch
    {
        ItemType.MovingWeapon or ItemType.FixedWeapon => ItemData.IsFirstAcquire(itemId),
        ItemType.Relic => !DataBase.Current.GetLobby().GetInventory().FindItem(itemId).IsOwned(),
        _ => false,
    };

    private void OnClickBuy()
    {
        var row = Row;
        var cost = row.GetDiscountedCost();
        if (Offer.IsSoldOut())
            this.GetUIManager().ShowToast(RowText.GetText("SoldOut"));
        else if (cost < 1)
            Buy("free:free");
        else
            this.GetUIManager().FindPopup<UIPopupBuy>()?.SetUp(row.ItemId, row.Amount, row.CostItemId, cost, () => Buy(null), null);
    }

    private void OnClickAd() => this.GetAdService()?.ShowRewarded(AdPlacement.RandomStoreItem, isWatched =>
    {
        if (isWatched)
            Buy("ad:ad");
    });

    /// <param name="instead">what the player gives instead of a currency, for the report; null for the usual price</param>
    private void Buy(string? instead)
    {
        var row = Row;
        // Without a lobby mode the result is null, which counts as a failed purchase. Only a null
        // "instead" charges the currency.
        if (this.GetMode<LobbyMode>()?.BuyRandomStoreItem(index, noCost: instead != null) != true)
            return;
        this.GetUIManager().FindPage<UIPageLobbyStore>()?.Refresh();
        SetUp(index);
        this.GetUIManager().FindObject<UIAcquireItem>()?.Play(uiItem.Transform.Position, row.ItemId, row.RewardSplit);
        if (instead != null)
            TrackingEvents.LogNumberedStep(this.GetTracking(), $"random:buy:{instead}");
    }
}
