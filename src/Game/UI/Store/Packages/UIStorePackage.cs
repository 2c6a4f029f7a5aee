namespace Game.UI.Store.Packages;

/// <summary>A part of the shop with packages. It is there only while one of them can be had.</summary>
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
            package.SetUp();   // closes what cannot be had
        Entity.SetActive(packages.Any(package => package.Entity.ActiveSelf));
    }

    private void CloseGap() => this.GetUIManager().FindPage<UIPageLobbyStore>()?.RebuildLayout();
}
