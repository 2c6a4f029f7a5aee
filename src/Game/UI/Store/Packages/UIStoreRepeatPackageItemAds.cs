/*
 * Shows the free package of type Ads and gives its contents when the player presses the button.
 * SetUp asks the ad service whether the package is there and switches between the red dot and the
 * sold-out button. Reward uses the package up, gives its contents through the lobby, then redraws
 * the card and raises OnTaken.
 */
using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Store.Money;

namespace Game.UI.Store.Packages;

/// <summary>The free package of the day.</summary>
public sealed class UIStoreRepeatPackageItemAds : UIObject
{
    public required Text nameText;
    public required Button button;
    public required Button soldOut;
    public required Entity redDot;

    private UIStoreRepeatPackageItemReward[] rewards = [];

    public event Action? OnTaken;

    private static RowStoreRepeatPackageItem Row =>
        StoreRepeatPackageItemQueries.GetRepeatPackagesOfType(DataBase.Current.Tables, RepeatPackageType.Ads).FirstOrDefault();

    protected override void Init()
    {
        rewards = [.. Entity.GetAllInChildren<UIStoreRepeatPackageItemReward>(includeInactive: true)];
        button.Clicked += Reward;
        soldOut.Clicked += () => this.GetUIManager().ShowToast(RowText.GetText("SoldOut"));
    }

    public void SetUp()
    {
        var (row, isThere) = (Row, this.GetAdService()?.HasPackageAd() == true);
        nameText.SetLocalizedText(row.Name);
        soldOut.Entity.SetActive(!isThere);
        redDot.SetActive(isThere);
        for (var i = 0; i < rewards.Length; i++)
            rewards[i].SetUp(row, i + 1);
    }

    private void Reward()
    {
        // Without an ad service or a lobby nothing is used up, and a press on a card drawn earlier
        // is checked against the present state.
        if (this.GetAdService() is not { } ads || !ads.HasPackageAd() || this.GetMode<LobbyMode>() is not { } lobby)
            return;
        ads.UsePackageAd();   // first, so that the package cannot be given twice
        var (row, given) = (Row, new List<Drop>());
        // Slots count from 1, as in SetUp, so three views mean that slots 1 to 3 are given.
        for (var slot = 1; slot <= rewards.Length; slot++)
        {
            var (_, itemId, amount) = row.GetContent(slot);
            lobby.Give(itemId, amount, "Package_Free");
            given.Add(new Drop(itemId, amount, RewardSplit: 1, isNew: false));
        }
        this.GetUIManager().FindObject<UIIAPReward>()?.SetUp(given);
        SetUp();
        OnTaken?.Invoke();
    }
}
