using Engine.UI;
using Game.UI.Quest.Attendance;

namespace Game.UI.Lobby.Side;

/// <summary>Opens the sheet of the days on which the player came.</summary>
public sealed class UISideMenuDailyAttendance : UIObject, ISideMenuButton
{
    public required Button button;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupDailyAttendance>()?.Open();
    }

    public void SetUp() => Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.DailyAttendance));
}
