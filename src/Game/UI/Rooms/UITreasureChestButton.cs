using Engine.UI;
using Game.Services.Ads;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Rooms;

/// <summary>The button that opens a chest, at once or after an advertisement.</summary>
public sealed class UITreasureChestButton : UIObject
{
    public required Button open;
    public required UICostButton openAd;
    public required Entity key;
    public required UIIcon iconKey;
    public required UIInfoButton info;   // explains which keys open which chests

    private Action? onOpenChest;

    /// <summary>The action for the next press of the button. Each press removes it, so that a second press does nothing.</summary>
    public Action? OnOpenChest
    {
        set => onOpenChest = value;
    }

    protected override void Init()
    {
        open.Clicked += OpenChest;
        openAd.OnClick += WatchAd;
    }

    public void SetUp(int keyId, bool ad)
    {
        openAd.Entity.SetActive(ad);
        if (ad)
            openAd.SetUpAd($"{this.GetAdService()?.GetDungeonChestAdCount() ?? 0}/{Configs.Current.adsDungeonChest}");
        open.Entity.SetActive(!ad);
        key.SetActive(keyId > 0);
        info.Entity.SetActive(keyId > 0);
        if (keyId > 0)
            iconKey.SetUp(this.GetTableStore().FindItem(keyId).Icon);
    }

    private void OpenChest() => Once.Call(ref onOpenChest);

    private void WatchAd() => this.GetAdService()?.ShowRewarded(AdPlacement.TreasureChest, isWatched =>
    {
        if (!isWatched)
            return;
        this.GetAdService()?.UseDungeonChestAd();
        OpenChest();
    });
}
