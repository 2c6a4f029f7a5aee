using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Store.Funds;

/// <summary>One reward of a fund. Once taken, it can be had again for an advertisement.</summary>
public sealed class UIFund : UIObject
{
    public required UIItem uiItem;
    public required Button button;
    public required Entity bg;
    public required Entity goLock;
    public required Entity rewarded;
    public required Entity active;
    public required Entity redDot;
    public required Entity iconAds;
    public UIFundStep? fundStep;

    private RowStoreFund row;

    /// <summary>Told the step that is taken.</summary>
    public event Action<int>? OnRewarded;

    /// <summary>Told the row that is taken for an advertisement.</summary>
    public event Action<int>? OnRewardedAds;

    public int Step => row.Step;

    public int Id => row.Id;

    /// <summary>What is offered now costs an advertisement.</summary>
    public bool IsAd { get; private set; }

    public bool IsReached => Fund.GetProgress() >= row.Exp;

    private StoreFundItemDataWrapper Fund => DataBase.Current.GetStore().GetStoreFund().GetFundItem(row.Category);

    private bool IsLocked => row.Layer != FundLayer.Free && DataBase.Current.GetStore().GetStoreIAP().FindItem(row.Pid).GetPeriodBuyCount() == 0;

    protected override void Init()
    {
        base.Init();
        button.Clicked += OnClickClaim;
    }

    public void SetUp(RowStoreFund reward)
    {
        row = reward;
        var (isReached, isLocked) = (IsReached, IsLocked);
        var isOpen = isReached && !isLocked;
        var isTaken = isOpen && Fund.GetReward(row.Pid).GetRewarded() >= row.Step;
        IsAd = isTaken && Fund.IsAdsRewardAvailable(row.Id);
        uiItem.SetUp(row.ItemId, 0, row.Amount, able: isReached);
        bg.SetActive(isReached);
        goLock.SetActive(isLocked);
        active.SetActive(isOpen && (!isTaken || IsAd));
        rewarded.SetActive(isTaken && !IsAd);
        iconAds.SetActive(IsAd);
        redDot.SetActive(!IsAd);
        fundStep?.SetUp(row);
    }

    public bool HasVisibleAdClaim() => iconAds.ActiveInHierarchy && !goLock.ActiveSelf;

    /// <summary>Throws the reward into the bag.</summary>
    public void PlayAcquire() => this.GetUIManager()?.FindObject<UIAcquireItem>()?.Play(uiItem.Transform.Position, row.ItemId, row.RewardSplit);

    private void OnClickClaim()
    {
        if (!IsReached || IsLocked)
            return;
        if (IsAd)
            OnRewardedAds?.Invoke(row.Id);
        else if (Fund.GetReward(row.Pid).GetRewarded() < row.Step)
            OnRewarded?.Invoke(row.Step);
    }
}
