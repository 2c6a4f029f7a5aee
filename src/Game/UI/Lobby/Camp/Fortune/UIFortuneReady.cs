using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Store;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>Turns the wheel, from its second level on for an advertisement.</summary>
public sealed class UIFortuneReady : UIObject
{
    public required Button ok;
    public required Entity iconAds;
    public UIBannerNoAd? bannerNoAd;

    /// <summary>The player has been given something.</summary>
    public event Action? OnTurned;

    public bool NeedsAd { get; private set; }

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        base.Init();
        ok.Clicked += OnOkClicked;
    }

    public void SetUp()
    {
        NeedsAd = FindLevel() > 1;
        ok.IsInteractable = true;
        iconAds.SetActive(NeedsAd);
        bannerNoAd?.SetUp();
        if (!NeedsAd)
            bannerNoAd?.Entity.SetActive(false);
    }

    public void Reward()
    {
        var (fortune, level) = (Data.GetLobby().GetFortune(), FindLevel());
        if (!fortune.Run())
            return;
        ok.IsInteractable = false;
        var row = FortuneQueries.PickFortune(Data.Tables, level);
        if (row.Type == FortuneType.Buff)
            fortune.SetBuff(row.PickId);
        else if (ItemDropQueries.RollDrops(Data.Tables, row.PickId).FirstOrDefault() is { Id: > 0 } drop)
            Give(drop);
        OnTurned?.Invoke();
    }

    private static int FindLevel()
    {
        FortuneLevelQueries.GetLevelByExp(Data.Tables, Data.GetLobby().GetFortune().GetExp(), out var level, out _, out _);
        return level;
    }

    private void OnOkClicked()
    {
        if (!NeedsAd)
            Reward();
        else
            this.GetAdService()?.ShowRewarded(AdPlacement.Fortune, isWatched =>
            {
                if (isWatched)
                    Reward();
            });
    }

    private void Give(in Drop drop)
    {
        Data.GetLobby().GetFortune().SetItem(drop.Id, drop.Amount);
        this.GetPlayMode()?.Give(drop.Id, drop.Amount, "Fortune");
    }
}
