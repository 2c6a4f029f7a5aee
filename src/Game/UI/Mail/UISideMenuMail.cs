using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Mail;

public sealed class UISideMenuMail : UIObject, ISideMenuButton
{
    public required Button button;

    protected override void Init() => button.Clicked += () => this.GetUIManager().FindPopup<UIPopupMailbox>()?.Open();

    public void SetUp() => Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.MailBox));
}
