using Engine.UI;
using Game.UI.Common;
using Game.UI.Quest.Attendance;
using Game.UI.Quest.Book;
using Game.UI.Store.Pass;

namespace Game.UI.Lobby.Side;

/// <summary>An entry of the side menu that opens a popup. It appears when the camp has reached a certain rank.</summary>
public abstract class UISideMenuEntry<TPopup> : UIObject, ISideMenuButton
    where TPopup : UIPopup
{
    public required Button button;

    protected abstract OperationRankUnlock Unlock { get; }

    protected TPopup? Popup => this.GetUIManager().FindPopup<TPopup>();

    public virtual bool IsCalling => false;

    protected override void Init() => button.Clicked += OnClick;

    public virtual void SetUp() => Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(Unlock));

    protected virtual void OnClick() => Popup?.Open();
}

/// <summary>The side menu's entry for the season pass.</summary>
public sealed class UISideMenuBattlePass : UISideMenuEntry<UIPopupBattlePass>
{
    protected override OperationRankUnlock Unlock => OperationRankUnlock.BattlePass;
}

/// <summary>The side menu's entry for the daily gifts.</summary>
public sealed class UISideMenuDailyAttendance : UISideMenuEntry<UIPopupDailyAttendance>
{
    protected override OperationRankUnlock Unlock => OperationRankUnlock.DailyAttendance;
}

public sealed class UISideMenuQuest : UISideMenuEntry<UIPopupQuest>
{
    protected override OperationRankUnlock Unlock => OperationRankUnlock.Quest;
}
