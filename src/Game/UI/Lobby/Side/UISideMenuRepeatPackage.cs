using Game.UI.Store.Packages;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry for packages that can be bought again each day, week or month.</summary>
public sealed class UISideMenuRepeatPackage : UISideMenuEntry<UIPopupRepeatPackage>
{
    public required Entity redDot;

    protected override OperationRankUnlock Unlock => OperationRankUnlock.RepeatPackage;

    public override void SetUp()
    {
        DataBase.Current.GetStore().RenewPackages(RepeatPackageType.Daily);
        base.SetUp();
        redDot.SetActive(this.GetAdService()?.HasPackageAd() == true);
    }

    protected override void OnClick()
    {
        DataBase.Current.GetTutorial().Complete(Lesson.RepeatPackageSeen);
        redDot.SetActive(false);
        base.OnClick();
    }
}
