using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Store.Packages;

/// <summary>
/// An entry of the side menu that leads to packages, with the time that is left for them. Only visible while the player can
/// buy one.
/// </summary>
public abstract class UISideMenuOffers : UIObject, ISideMenuButton
{
    public required Button button;
    public Entity? clock;
    public Text? remainTime;
    public Entity? redDot;   // marks the entry until the player has pressed it once

    private RunningTime timeLeft;

    protected abstract IEnumerable<string> Products { get; }

    /// <summary>The number of the <see cref="Lesson"/> that stores whether the player has pressed the entry.</summary>
    protected virtual int Seen => 0;

    protected override void Init()
    {
        base.Init();
        Entity.Add(new ClockWatch(ShowTime));
        button.Clicked += () =>
        {
            if (Seen != 0)
                DataBase.Current.GetTutorial().Complete(Seen);
            redDot?.SetActive(false);
            OpenOffers();
        };
    }

    public virtual void SetUp()
    {
        redDot?.SetActive(Seen != 0 && !DataBase.Current.GetTutorial().IsCompleted(Seen));
        ShowTime();
    }

    protected abstract void OpenOffers();

    private void ShowTime()
    {
        var (isOpen, soonest) = (false, int.MaxValue);
        foreach (var pid in Products)
        {
            if (!this.CanBuyPackage(pid))
                continue;
            isOpen = true;
            if (DataBase.Current.GetStore().GetStoreIAP().FindItem(pid).GetSecondsLeft() is > 0 and var seconds)
                soonest = Math.Min(soonest, seconds);
        }
        Entity.SetActive(isOpen);
        clock?.SetActive(soonest < int.MaxValue);
        if (remainTime != null && soonest < int.MaxValue)
            timeLeft.Show(remainTime, soonest);
    }
}

/// <summary>An entry that opens a popup with several packages.</summary>
public abstract class UISideMenuOffers<TPopup> : UISideMenuOffers
    where TPopup : UIPopupOffers
{
    protected override IEnumerable<string> Products => Popup?.GetProductIds() ?? [];

    private TPopup? Popup => this.GetUIManager().FindPopup<TPopup>();

    protected override void OpenOffers() => Popup?.Open();
}

public sealed class UISideMenuPackageStore : UISideMenuOffers<UIPopupPackageStore>
{
    public required Entity icon;
    public required Entity iconHero;

    protected override int Seen => Lesson.PackageStoreSeen;

    public override void SetUp()
    {
        base.SetUp();
        var hasHero = Products.Any(pid => pid.Contains("hero", StringComparison.Ordinal) && this.CanBuyPackage(pid));
        icon.SetActive(!hasHero);
        iconHero.SetActive(hasHero);
    }
}

public sealed class UISideMenuTimeDeal : UISideMenuOffers<UIPopupTimeDeal>
{
    protected override int Seen => Lesson.TimeDealSeen;
}

public sealed class UISideMenuEquipPackage : UISideMenuOffers<UIPopupEquipPackage>;

/// <summary>The entry for a package with scrap, offered to players who have used up their scrap for training.</summary>
public sealed class UISideMenuNutPackage : UISideMenuOffers
{
    public string pid = "com.ambergate.kova.equip2";

    protected override IEnumerable<string> Products => [pid];

    protected override void OpenOffers() => this.GetUIManager().FindPopup<UIPopupPackage>()?.SetUp(pid);
}
