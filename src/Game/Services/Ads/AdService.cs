namespace Game.Services.Ads;

/// <summary>
/// The one place where the game asks for an advertisement. Players who have paid for an ad-free game get every reward
/// without one. Also counts how many advertisements of each kind are left today.
/// </summary>
public sealed class AdService(IAdProvider backend) : FrameworkObject
{
    private const string Contents = "Ad";
    private const string RunningKey = "AdRunning";   // the setting that is stored from the start of an advertisement until the player has the reward

    /// <summary>Raised with true when a rewarded advertisement begins, and with false when its reward has been given or it has failed.</summary>
    public event Action<bool>? OnWaiting;

    /// <summary>True while the player watches a rewarded advertisement.</summary>
    public bool IsShowing { get; private set; }

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    private RecordDataWrapper Records => DataBase.Current.GetRecord();

    public bool IsAdFree() => DataBase.Current.GetStore().GetStoreVIP().IsAdFree();

    /// <summary>
    /// Asks the player, shows the advertisement and answers whether the reward is earned. No answer comes when the player
    /// closes the question.
    /// </summary>
    public void ShowRewarded(int placement, Action<bool>? done)
    {
        if (IsAdFree())
        {
            done?.Invoke(true);
            Records.AddRecord(RecordType.Ads, 1);
            return;
        }
        this.GetUIManager().FindPopup<IAdQuestion>()?.Ask(placement, () => Show(placement, done));
    }

    /// <summary>Tells the player if the game was closed during the last advertisement, before the reward was earned. Called at the next start.</summary>
    public void TellOfBrokenOff()
    {
        if (!Stored.Has(RunningKey))
            return;
        Stored.Delete(RunningKey);
        this.GetUIManager().ShowToast(RowText.GetText("Ads_BrokenOff"));
    }

    /// <summary>Shows an advertisement without a reward if the player is due for one. Answers at once if not.</summary>
    public void ShowInterstitial(int placement, Action<bool>? done)
    {
        var userState = this.GetService<UserState>();
        if (userState?.CanShowInterstitial() != true || IsAdFree())
        {
            done?.Invoke(true);
            return;
        }
        backend.ShowInterstitial(placement, shown =>
        {
            if (shown)
                userState.CountInterstitial();
            done?.Invoke(shown);
        });
    }

    public bool HasRelicAd() => IsLeft(RecordType.AdsRelic, 1);

    public void UseRelicAd() => Use(RecordType.AdsRelic, 1);

    public void ResetRelicAd() => Records.SetRecord(RecordType.AdsRelic, 1);

    /// <summary>How often the player can still enter a side run today by watching an advertisement.</summary>
    public int GetSubDungeonAdCount(DungeonSubType type) =>
        FindRecord(type) is { } record ? Records.GetRecord(record, Configs.Current.adsSubDungeon) : 0;

    public bool HasSubDungeonAd(DungeonSubType type) => GetSubDungeonAdCount(type) > 0;

    public void UseSubDungeonAd(DungeonSubType type)
    {
        if (FindRecord(type) is { } record)
            Use(record, Configs.Current.adsSubDungeon);
    }

    public void ResetSubDungeonAds()
    {
        foreach (var type in new[] { DungeonSubType.Helicopter, DungeonSubType.BigPig, DungeonSubType.Treasure })
            Records.SetRecord(FindRecord(type)!.Value, Configs.Current.adsSubDungeon);
    }

    public bool CanClaimBattlePassAd(int step) => DataBase.Current.GetStore().GetStoreBattlePass().IsAdsRewardAvailable(step);

    public void ClaimBattlePassAd(int step) => DataBase.Current.GetStore().GetStoreBattlePass().AddAdsRewarded(step);

    public bool CanClaimFundAd(FundCategory fund, int step) =>
        DataBase.Current.GetStore().GetStoreFund().GetFundItem(fund).IsAdsRewardAvailable(step);

    public void ClaimFundAd(FundCategory fund, int step) =>
        DataBase.Current.GetStore().GetStoreFund().GetFundItem(fund).AddAdsRewarded(step);

    public int GetDungeonChestAdCount() => Records.GetRecord(RecordType.AdsDungeonChest, Configs.Current.adsDungeonChest);

    public bool HasDungeonChestAd() => GetDungeonChestAdCount() > 0;

    public void UseDungeonChestAd() => Use(RecordType.AdsDungeonChest, Configs.Current.adsDungeonChest);

    public void ResetDungeonChestAd() => Records.SetRecord(RecordType.AdsDungeonChest, Configs.Current.adsDungeonChest);

    public bool HasPackageAd() => IsLeft(RecordType.AdsPackage, 1);

    public void UsePackageAd() => Use(RecordType.AdsPackage, 1);

    public void ResetPackageAd() => Records.SetRecord(RecordType.AdsPackage, 1);

    public int GetIdleDungeonAdCount() => Records.GetRecord(RecordType.AdsIdleDungeon, Configs.Current.adsIdleDungeon);

    public bool HasIdleDungeonAd() => GetIdleDungeonAdCount() > 0;

    public void UseIdleDungeonAd() => Use(RecordType.AdsIdleDungeon, Configs.Current.adsIdleDungeon);

    public void ResetIdleDungeonAd() => Records.SetRecord(RecordType.AdsIdleDungeon, Configs.Current.adsIdleDungeon);

    private static RecordType? FindRecord(DungeonSubType type) => type switch
    {
        DungeonSubType.Helicopter => RecordType.AdsHelicopter,
        DungeonSubType.BigPig => RecordType.AdsBigPig,
        DungeonSubType.Treasure => RecordType.AdsTreasure,
        _ => null,
    };

    private void Show(int placement, Action<bool>? done)
    {
        IsShowing = true;
        OnWaiting?.Invoke(true);
        this.GetTracking()?.LogProgressionStart(Describe(placement));
        Stored.SetInt(RunningKey, placement);
        DataBase.Current.Closing += EndWithGame;
        backend.ShowRewarded(placement, shown => OnAdResult(placement, shown, done));
    }

    // Called when the game closes: ends the advertisement before the last save, so that an earned reward is saved.
    private void EndWithGame()
    {
        if (Runtime.Current.Application.IsLeaving)
            backend.FinishNow();
    }

    private void OnAdResult(int placement, bool shown, Action<bool>? done)
    {
        try
        {
            DataBase.Current.Closing -= EndWithGame;
            if (shown)
                Records.AddRecord(RecordType.Ads, 1);
            done?.Invoke(shown);
            if (shown)
            {
                Stored.Delete(RunningKey);
                DataBase.Current.SaveSoon();   // saves the reward and the used advertisement together; during a run this happens at the next door
                this.GetTracking()?.LogProgressionComplete(Describe(placement));
                return;
            }
            this.GetTracking()?.LogProgressionFail(Describe(placement));
            this.GetUIManager().ShowToast(RowText.GetText("Ads_Failed"));
            if (!Runtime.Current.Application.IsLeaving)   // while the game closes nobody can read the message, so the next start shows it again
                Stored.Delete(RunningKey);
        }
        finally
        {
            IsShowing = false;
            OnWaiting?.Invoke(false);   // removes the view that covers the screen, even after an error
        }
    }

    private static ContentsParam Describe(int placement) => new(Contents, $"{placement}");

    private bool IsLeft(RecordType record, int most) => Records.GetRecord(record, most) > 0;

    private void Use(RecordType record, int most) => Records.SetRecord(record, Math.Max(0, Records.GetRecord(record, most) - 1));
}
