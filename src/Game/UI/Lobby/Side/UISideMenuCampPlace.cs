using Engine.UI;
using Game.UI.Common;
using Game.UI.Lobby.Camp.Fortune;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Side;

/// <summary>An entry for something that now has its place in the camp. It is always hidden in the side menu.</summary>
public abstract class UISideMenuCampPlace : UIObject, ISideMenuButton
{
    public required Button button;
    public required Text remainTime;

    private RunningTime timeLeft;

    protected static DataBase Data => DataBase.Current;

    /// <summary>Seconds until the player can do something at this place; 0 if it is possible now.</summary>
    protected abstract int SecondsLeft { get; }

    protected override void Init() => button.Clicked += OnClick;

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded)
            return;
        var seconds = SecondsLeft;
        remainTime.Entity.SetActive(seconds > 0);
        timeLeft.Show(remainTime, seconds);
    }

    public void SetUp() => Entity.SetActive(false);

    protected virtual void OnClick() { }
}

public sealed class UISideMenuFortune : UISideMenuCampPlace
{
    private static FortuneDataWrapper Fortune => Data.GetLobby().GetFortune();

    protected override int SecondsLeft => Fortune.IsOpen() ? (int)Fortune.GetRemainTime().TotalSeconds
        : Data.GetSchedule().GetSchedule(ScheduleDataId.FortuneOpenWait).GetRemainSeconds();

    protected override void OnClick()
    {
        if (Fortune.IsOpen())
            this.GetUIManager().FindPopup<UIPopupFortune>()?.Open();
        else
            this.GetUIManager().ShowToast(RowText.GetText("Wait"));
    }
}

public sealed class UISideMenuLaboratory : UISideMenuCampPlace
{
    protected override int SecondsLeft =>
        Data.GetLobby().GetLaboratory().IsStudying() ? Data.GetSchedule().GetSchedule(ScheduleDataId.Mastery).GetRemainSeconds() : 0;
}
