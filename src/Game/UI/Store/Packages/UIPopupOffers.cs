using Engine.UI;
using Game.Play.Purchases;
using Game.UI.Store.Money;

namespace Game.UI.Store.Packages;

/// <summary>A popup with several packages. Shows those that the player can buy, and closes after the last one.</summary>
public abstract class UIPopupOffers : UIPopup, IShowsPurchases
{
    private const float CardWidth = 480;
    private const float Margin = 40;
    private const float LeastWidth = 1080;

    public required UIBannerFirstIAP bannerFirstIAP;
    public Element? window;   // is made as wide as its cards need

    private UIStorePackageItem[] packages = [];

    protected override void Init()
    {
        base.Init();
        packages = [.. Entity.GetAllInChildren<UIStorePackageItem>(includeInactive: true)];
        foreach (var package in packages)
        {
            package.OnClick += OnPackageClicked;
            package.Ended += RefreshPurchases;
        }
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
    }

    /// <summary>All products of this popup, even if the player cannot buy them now.</summary>
    public IEnumerable<string> GetProductIds() => packages.Select(package => package.Pid);

    public void RefreshPurchases()
    {
        if (!IsOpen())
            return;
        SetUp();
        if (!packages.Any(package => package.Entity.ActiveSelf))
            Close();
    }

    /// <summary>Called when the player has pressed a price.</summary>
    protected virtual void OnPackageClicked() { }

    private void SetUp()
    {
        foreach (var package in packages)
            package.SetUp();
        bannerFirstIAP.SetUp();
        window?.Size = window.Size with { X = MathF.Max(LeastWidth, Margin + (CardWidth * packages.Count(package => package.Entity.ActiveSelf))) };
    }
}

/// <summary>Packages that are offered until they are bought.</summary>
[InLobby]
public sealed class UIPopupPackageStore : UIPopupOffers;

/// <summary>Packages with gear, offered for some days.</summary>
[InLobby]
public sealed class UIPopupEquipPackage : UIPopupOffers
{
    protected override void OnPackageClicked() => Close();
}

/// <summary>Packages that are offered for some days only.</summary>
[InLobby]
public sealed class UIPopupTimeDeal : UIPopupOffers
{
    protected override void OnPackageClicked() => Close();
}
