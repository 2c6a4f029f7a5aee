using Engine.UI;
using Game.UI.Common;
using Game.UI.Quest.Attendance;
using Game.UI.Quest.Book;
using Game.UI.Store.Pass;

namespace Game.UI.Lobby.Side;

/// <summary>Opens a popup, from the rank of the camp on that brings it.</summary>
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

/// <summary>The pass of the season.</summary>
public sealed class UISideMenuBattlePass : UISideMenuEntry<UIPopupBattlePass>
{
    protected override OperationRankUnlock Unlock => OperationRankUnlock.BattlePass;
}

/// <summary>The sheet of the days on which the player came.</summary>
public sealed class UISideMenuDailyAttendance : UISideMenuEntry<UIPopupDailyAttendance>
{
    protected override OperationRankUnlock Unlock => OperationRankUnlock.DailyAttendance;
}

public sealed class UISideMenuQuest : UISideMenuEntry<UIPopupQuest>
{
    protected override OperationRankUnlock Unlock => OperationRankUnlock.Quest;
}
