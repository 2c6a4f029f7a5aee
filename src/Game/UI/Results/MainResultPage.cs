using Engine.UI;
using Game.Play.Purchases;
using Game.Services.Ads;
using Game.UI.Store;

namespace Game.UI.Results;

/// <summary>The end of a dungeon of the world map.</summary>
public abstract class MainResultPage : RetryResultPage, IShowsPurchases
{
    public required Entity clock;
    public required Text playTimeText;
    public required Entity rewardX10;
    public required UIBannerNoAd bannerNoAd;

    /// <summary>The offer to do without advertisements, beside the one that is asked for.</summary>
    public void RefreshBanner()
    {
        if (retryButton.Entity.ActiveSelf)
            bannerNoAd.SetUp();
        else
            bannerNoAd.Close();
    }

    public void RefreshPurchases() => RefreshBanner();

    /// <summary>Reports that the player is offered an advertisement, if he is.</summary>
    public void LogRetryAdOffer()
    {
        if (retryButton.Entity.ActiveSelf)
            ATavrin.LogRewardedAd(AdPlacement.DungeonReward);
    }

    private protected void Show(int playSec)
    {
        rewardX10.SetActive(Run.HasRewardMulti());
        var showsTime = !Run.IsSubDungeon() && !DataBase.Current.IsTutorialDungeon();
        clock.SetActive(showsTime);
        playTimeText.Entity.SetActive(showsTime);
        playTimeText.Content = NumberFormat.FormatDurationInt(playSec);
        ShowResult();
        RefreshBanner();
        AddWeapon();
        AddLoot();
    }
}
