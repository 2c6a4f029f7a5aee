using Engine.UI;
using Game.Services.Ads;

namespace Game.UI.Rooms;

/// <summary>Opens a chest: at once, or after an advertisement.</summary>
public sealed class UITreasureChestButton : UIObject
{
    public required Button open;
    public required Entity openAd;
    public required Entity key;
    public required Image iconKey;

    private Action? onOpenChest;

    /// <summary>For the next press only.</summary>
    public Action? OnOpenChest
    {
        set => onOpenChest = value;
    }

    protected override void Init()
    {
        base.Init();
        open.Clicked += OpenChest;
        if (openAd.GetInChildren<Button>(includeInactive: true) is { } button)
            button.Clicked += WatchAd;
    }

    public void SetUp(int keyId, bool ad)
    {
        if (ad && openAd.GetInChildren<Text>(includeInactive: true) is { } text)
            text.Content = $"{this.GetAdService()?.GetDungeonChestAdCount() ?? 0}/{Configs.Current.adsDungeonChest}";
        openAd.SetActive(ad);
        open.Entity.SetActive(!ad);
        key.SetActive(keyId > 0);
        if (keyId > 0)
            iconKey.Sprite = Icons.GetIcon(ItemQueries.FindItem(GetFramework().GetTableStore(), keyId).Icon);
    }

    private void OpenChest()
    {
        var callback = onOpenChest;
        onOpenChest = null;
        callback?.Invoke();
    }

    private void WatchAd() => this.GetAdService()?.ShowRewarded(AdPlacement.TreasureChest, isWatched =>
    {
        if (!isWatched)
            return;
        this.GetAdService()?.UseDungeonChestAd();
        OpenChest();
    });
}
