using Engine.UI;
using Game.Play.Purchases;
using Game.UI.Store.Money;

namespace Game.UI.Store.Packages;

/// <summary>Shows those of its packages that the player can have, and closes when he has bought the last one.</summary>
public abstract class UIPopupOffers : UIPopup, IShowsPurchases
{
    private const float CardWidth = 480;
    private const float Margin = 40;
    private const float LeastWidth = 1080;

    public required UIBannerFirstIAP bannerFirstIAP;
    public Element? window;   // as wide as its cards need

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

    /// <summary>All that it sells, whether or not the player can have it now.</summary>
    public IEnumerable<string> GetProductIds() => packages.Select(package => package.Pid);

    public void RefreshPurchases()
    {
        if (!IsOpen())
            return;
        SetUp();
        if (!packages.Any(package => package.Entity.ActiveSelf))
            Close();
    }

    /// <summary>The player has pressed a price.</summary>
    protected virtual void OnPackageClicked() { }

    private void SetUp()
    {
        foreach (var package in packages)
            package.SetUp();
        bannerFirstIAP.SetUp();
        window?.Size = window.Size with { X = MathF.Max(LeastWidth, Margin + (CardWidth * packages.Count(package => package.Entity.ActiveSelf))) };
    }
}

/// <summary>Sells packages that stay until they are bought.</summary>
[InLobby]
public sealed class UIPopupPackageStore : UIPopupOffers;

/// <summary>Sells gear, for some days.</summary>
[InLobby]
public sealed class UIPopupEquipPackage : UIPopupOffers
{
    protected override void OnPackageClicked() => Close();
}

/// <summary>Sells what is there for some days only.</summary>
[InLobby]
public sealed class UIPopupTimeDeal : UIPopupOffers
{
    protected override void OnPackageClicked() => Close();
}
