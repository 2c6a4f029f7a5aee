using Engine.UI;
using Game.UI.Common;
using Game.UI.Store.Vip;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry for the newcomers' passes. It disappears when the last of them has ended.</summary>
public sealed class UISideMenuNewbie : UIObject, ISideMenuButton
{
    public required Button button;
    public required Entity redDot;

    private UIPopupNewbie? Popup => this.GetUIManager().FindPopup<UIPopupNewbie>();

    private bool IsOpen => DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Vip) && Popup?.HasOpenPackage() == true;

    protected override void Init()
    {
        Entity.Add(new ClockWatch(() => Entity.SetActive(IsOpen)));
        button.Clicked += () =>
        {
            redDot.SetActive(false);
            Popup?.Open();
            DataBase.Current.GetTutorial().Complete(Lesson.NewbiePassSeen);
        };
    }

    public void SetUp()
    {
        Entity.SetActive(IsOpen);
        redDot.SetActive(!DataBase.Current.GetTutorial().IsCompleted(Lesson.NewbiePassSeen));
    }
}
