using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Store.Money;

namespace Game.UI.Store.Funds;

/// <summary>The rewards of one product of a fund, the button that sells it, or both.</summary>
public sealed class UIFundLayer : UIObject
{
    public string pid = "com.ambergate.kova.fund";
    public FundLayer layer;
    public UIFund? prefabFund;
    public UIIAPButton? iapButton;

    private readonly List<UIFund> cells = [];

    /// <summary>Set by the popup.</summary>
    public IFundPopup Owner { get; set; } = null!;

    private static DataBase Data => DataBase.Current;

    private StoreFundItemDataWrapper Fund => Data.GetStore().GetStoreFund().GetFundItem(Owner.Category);

    private string Detail => $"Fund_{Owner.Category}";

    protected override void Init()
    {
        base.Init();
        prefabFund?.Close();
    }

    public void SetUp()
    {
        if (prefabFund != null)
            ShowSteps(prefabFund);
        iapButton?.SetUp(pid);
        iapButton?.Entity.SetActive(Data.GetStore().GetStoreIAP().FindItem(pid).GetPeriodBuyCount() == 0);
    }

    public bool HasAdClaim() => cells.Any(cell => cell.IsAd);

    public bool HasVisibleAdClaim() => cells.Any(cell => cell.HasVisibleAdClaim());

    public UIFund? GetFirstUnreached() => cells.Find(cell => !cell.IsReached);

    private void ShowSteps(UIFund prefab)
    {
        var count = 0;
        foreach (var row in StoreFundQueries.GetFundLayer(Data.Tables, Owner.Category, pid, layer))
        {
            if (count == cells.Count)
            {
                var cell = prefab.Entity.Copy().Get<UIFund>()!;
                cell.OnRewarded += ClaimTo;
                cell.OnRewardedAds += ClaimAd;
                cells.Add(cell);
                cell.Open();
            }
            cells[count++].SetUp(row);
        }
        prefab.Entity.Parent?.Get<LayoutGroup>()?.Rebuild();   // the popup scrolls to one of them right away
    }

    /// <summary>Gives this step and all before it that were not taken.</summary>
    private void ClaimTo(int step)
    {
        if (this.GetMode<LobbyMode>() is not { } lobby)
            return;
        var reward = Fund.GetReward(pid);
        while (reward.GetRewarded() < step)
        {
            var next = reward.GetRewarded() + 1;
            reward.SetRewarded(next);
            Give(lobby, StoreFundQueries.FindFundStep(Data.Tables, Owner.Category, pid, layer, next));
        }
        ShowClaims();
    }

    private void ClaimAd(int id) => this.GetAdService()?.ShowRewarded(FundHelper.Fund(Owner.Category), isWatched =>
    {
        if (!isWatched || !Fund.IsAdsRewardAvailable(id) || this.GetMode<LobbyMode>() is not { } lobby)
            return;
        Fund.AddAdsRewarded(id);
        Give(lobby, StoreFundQueries.FindStoreFund(Data.Tables, id));
        ShowClaims();
    });

    private void Give(LobbyMode lobby, RowStoreFund row)
    {
        if (!row.IsValid())
            return;
        lobby.AddItem(row.ItemId, row.Amount);
        TrackingEvents.LogRewardCurrency(this.GetTracking(), row.ItemId, row.Amount, Detail);
        if (cells.Find(cell => cell.Id == row.Id) is not { } shown)
            return;
        shown.SetUp(row);
        shown.PlayAcquire();
    }

    private void ShowClaims()
    {
        Data.SaveProgress();
        Owner.RefreshNoAdBanner();
    }
}
