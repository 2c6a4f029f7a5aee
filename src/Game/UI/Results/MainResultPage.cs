using System.Numerics;
using Engine.UI;
using Game.Play.Purchases;
using Game.Services.Ads;
using Game.UI.Store;

namespace Game.UI.Results;

/// <summary>The page with the result of a run through a dungeon of the campaign.</summary>
public abstract class MainResultPage : RetryResultPage, IShowsPurchases
{
    private const float PodiumHeight = 300;
    private const float Stand = 0.78f;   // the height at which the hero stands on the boss, as a part of the boss's height
    private const float Squeeze = 0.16f;
    private const float Spring = 0.02f;   // how quickly the squeezed boss takes its shape again while the hero rises

    private Vector3 ground;
    private float podiumScale;

    public required Figure podium;
    public required Entity clock;
    public required Text playTimeText;
    public required Entity rewardX10;
    public required UIBannerNoAd bannerNoAd;

    protected override void Init()
    {
        base.Init();
        ground = hero.Transform.LocalPosition;
    }

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (!podium.Entity.ActiveSelf)
            return;
        var above = hero.Transform.LocalPosition.Y - ground.Y - (PodiumHeight * Stand);
        var squeeze = Squeeze * MathF.Exp(-Spring * MathF.Max(above, 0));
        podium.Transform.LocalScale = new Vector3(podiumScale * (1 + squeeze), podiumScale * (1 - squeeze), 1);
    }

    /// <summary>Shows the offer to buy the game free of advertisements, if there is a button for a retry, which costs one.</summary>
    public void RefreshBanner() => bannerNoAd.SetUp(retryButton.Entity.ActiveSelf);

    public void RefreshPurchases() => RefreshBanner();

    /// <summary>Reports to the statistics that the player was offered an advertisement for a retry, if there was such an offer.</summary>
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
        ShowPodium();
        ShowResult();
        RefreshBanner();
        AddWeapon();
        AddLoot();
    }

    /// <summary>After a victory over a boss, shows the hero jumping on the boss's head.</summary>
    private void ShowPodium()
    {
        var row = DataBase.Current.Tables.FindMonsterNew(RunPlace.Current().FindBoss());
        var boss = row.IsValid() && !Run.IsFailed() ? UIDefeat.FindSprite(row) : null;
        podium.Entity.SetActive(boss != null);
        hero.Transform.LocalPosition = boss == null ? ground : ground + new Vector3(0, PodiumHeight * Stand, 0);
        if (boss == null)
            return;
        podium.Sprite = boss;
        podiumScale = PodiumHeight / boss.Size.Y;
    }
}
