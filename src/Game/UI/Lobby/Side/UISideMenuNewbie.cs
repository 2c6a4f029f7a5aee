using Engine.UI;
using Game.UI.Store.Vip;

namespace Game.UI.Lobby.Side;

/// <summary>Opens the passes for newcomers, until the last one is over.</summary>
public sealed class UISideMenuNewbie : UIObject, ISideMenuButton
{
    private const int Seen = 4007;

    public required Button button;
    public required Entity redDot;

    private UIPopupNewbie? Popup => this.GetUIManager()?.FindPopup<UIPopupNewbie>();

    public bool IsCalling => redDot.ActiveSelf;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () =>
        {
            redDot.SetActive(false);
            Popup?.Open();
            DataBase.Current.GetTutorial().Complete(Seen);
        };
    }

    public void SetUp()
    {
        Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Vip) && Popup?.HasOpenPackage() == true);
        redDot.SetActive(!DataBase.Current.GetTutorial().IsCompleted(Seen));
    }
}
