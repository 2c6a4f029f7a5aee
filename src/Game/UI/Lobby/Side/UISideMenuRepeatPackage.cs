using Engine.UI;
using Game.UI.Store.Packages;

namespace Game.UI.Lobby.Side;

/// <summary>Opens the packages of the day, the week and the month.</summary>
public sealed class UISideMenuRepeatPackage : UIObject, ISideMenuButton
{
    public required Button button;
    public required Entity redDot;

    public bool IsCalling => redDot.ActiveSelf;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () =>
        {
            DataBase.Current.GetTutorial().Complete(Lesson.RepeatPackageSeen);
            redDot.SetActive(false);
            this.GetUIManager()?.FindPopup<UIPopupRepeatPackage>()?.Open();
        };
    }

    public void SetUp()
    {
        DataBase.Current.GetStore().RenewPackages(RepeatPackageType.Daily);
        Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.RepeatPackage));
        redDot.SetActive(this.GetAdService()?.HasPackageAd() == true);
    }
}
