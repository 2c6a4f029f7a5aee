using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Store;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>
/// The button that turns the wheel of fortune. Once the wheel has reached its second level, the player has to watch an advertisement for each turn.
/// </summary>
public sealed class UIFortuneReady : UIObject
{
    public required Button ok;
    public required Entity iconAds;
    public UIBannerNoAd? bannerNoAd;

    /// <summary>Raised when the player has got the prize, so that the wheel can turn to it.</summary>
    public event Action? OnTurned;

    public bool NeedsAd { get; private set; }

    private static DataBase Data => DataBase.Current;

    protected override void Init() => ok.Clicked += OnOkClicked;

    public void SetUp()
    {
        NeedsAd = Data.GetLobby().GetFortune().GetLevel() > 1;
        ok.IsInteractable = true;
        iconAds.SetActive(NeedsAd);
        bannerNoAd?.SetUp(NeedsAd);
    }

    public void Reward()
    {
        if (!Data.GetLobby().GetFortune().Turn(out var drop))
            return;
        ok.IsInteractable = false;
        if (drop.Id > 0)
            this.GetPlayMode()?.Give(drop.Id, drop.Amount, "Fortune");
        OnTurned?.Invoke();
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
}
