namespace Game.UI.Store.Packages;

/// <summary>A section of the shop with packages, which is hidden while the player can buy none of them.</summary>
public sealed class UIStorePackage : UIObject
{
    private UIStorePackageItem[] packages = [];

    protected override void Init()
    {
        packages = [.. Entity.GetAllInChildren<UIStorePackageItem>(includeInactive: true)];
        foreach (var package in packages)
        {
            package.OnClick += CloseGap;
            package.Ended += () =>
            {
                SetUp();
                CloseGap();
            };
        }
    }

    public void SetUp()
    {
        foreach (var package in packages)
            package.SetUp();   // a package closes itself if the player cannot buy it
        Entity.SetActive(packages.Any(package => package.Entity.ActiveSelf));
    }

    private void CloseGap() => this.GetUIManager().FindPage<UIPageLobbyStore>()?.RebuildLayout();
}
