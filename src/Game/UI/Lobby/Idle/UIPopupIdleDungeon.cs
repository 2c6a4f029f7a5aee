using Engine.UI;
using Game.Play;
using Game.Play.Purchases;
using Game.Services.Ads;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Store;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Idle;

/// <summary>Shows the loot that the idle dungeon has collected by itself while the player was away.</summary>
[InLobby]
public sealed class UIPopupIdleDungeon : UIPopup, IShowsPurchases
{
    public UIItem[] items = [];
    public required Entity empty;
    public required Entity goMax;
    public required Button btnReward;
    public required Entity redDot;
    public required Entity next;
    public required Text remainTime;
    public required Button btnRewardAd;
    public required Text adCount;
    public required UIBannerNoAd noAd;
    public required Text elapsedTime;
    public required Text maxTime;

    private static DataBase Data => DataBase.Current;

    private static IdleDungeonDataWrapper Idle => Data.GetLobby().GetIdleDungeon();

    protected override void Init()
    {
        base.Init();
        Entity.Add(new ClockWatch(Refresh));
        btnReward.Clicked += Claim;
        btnRewardAd.Clicked += () => this.GetAdService()?.ShowRewarded(AdPlacement.IdleDungeon, OnAdWatched);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Data.GetTutorial().Complete(Lesson.MineCartSeen);
        Refresh();
        if (this.GetAdService()?.HasIdleDungeonAd() == true)
            ATavrin.LogRewardedAd(AdPlacement.IdleDungeon);
    }

    public void RefreshPurchases() => Refresh();

    private void Refresh()
    {
        var (idle, now) = (Idle, Data.Now);
        var gathered = idle.GetAccruedItems();
        for (var i = 0; i < items.Length; i++)
        {
            items[i].Entity.SetActive(i < gathered.Count);
            if (i < gathered.Count)
                items[i].SetUp(gathered[i].GetId(), gathered[i].GetAmount());
        }
        empty.SetActive(gathered.Count == 0);
        goMax.SetActive(idle.IsFull());
        btnReward.Entity.SetActive(idle.HasReward());
        redDot.SetActive(idle.HasReward());
        next.SetActive(!idle.IsFull());
        if (!idle.IsFull())
            remainTime.Content = NumberFormat.FormatDuration((idle.GetNextTime() - now).TotalSeconds);
        elapsedTime.Content = idle.IsFull() ? $"<color=red>{RowText.GetText("Level_Last")}</color>" : NumberFormat.FormatDuration((now - idle.GetStartTime()).TotalSeconds);
        maxTime.Content = NumberFormat.FormatDurationInt((int)(idle.GetFullTime() - idle.GetStartTime()).TotalSeconds);
        ShowAds();
    }

    private void ShowAds()
    {
        var left = this.GetAdService()?.GetIdleDungeonAdCount() ?? 0;
        btnRewardAd.Entity.SetActive(left > 0);
        btnRewardAd.ShowAsMain(!Idle.HasReward());
        adCount.Content = $"{left}/{Configs.Current.adsIdleDungeon}";
        noAd.SetUp(left > 0);
    }

    private void Claim()
    {
        foreach (var (cell, drop) in items.Zip(this.GetMode<LobbyMode>()?.ClaimIdleDungeon() ?? []))
            this.GetUIManager().FindObject<UIAcquireItem>()?.Play(cell.Transform.Position, drop.Id, drop.RewardSplit);
        Refresh();
    }

    private void OnAdWatched(bool isWatched)
    {
        if (isWatched && this.GetMode<LobbyMode>() is { } lobby)
            this.GetUIManager().FindObject<UIIdleDungeonAdReward>()?.SetUp(lobby.ClaimIdleDungeonAd());
        Refresh();
    }
}
