using Engine.UI;
using Game.UI.Common;
using Game.UI.Quest.Beginner;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry for the beginners' quests. It disappears when the player has finished them all.</summary>
public sealed class UISideMenuBeginnerQuest : UIObject, ISideMenuButton
{
    public int group = 1;
    public required Button button;
    public required Text remainTime;
    public required Entity clock;

    private RunningTime timeLeft;

    private static DataBase Data => DataBase.Current;

    private static ScheduleInfoDataWrapper Start => Data.GetSchedule().GetSchedule(ScheduleDataId.BeginnerQuest);

    protected override void Init() => button.Clicked += OnClick;

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded)
            return;
        var seconds = Start.GetRemainSeconds();
        clock.SetActive(seconds >= 1);
        timeLeft.Show(remainTime, seconds);
    }

    public void SetUp() => Entity.SetActive(IsOpen());

    private bool IsOpen()
    {
        var (record, tables) = (Data.GetRecord(), Data.Tables);
        return record.GetRecord(RecordType.BeginnerQuestGroup, 1) == group
            && BeginnerQuestQueries.GetQuestsOfGroup(tables, group).Any()
            && record.GetRecord(RecordType.BeginnerQuestRewarded, 0) < BeginnerQuestRewardQueries.GetLastReward(tables, group).Condition
            && Data.GetOperationRank().IsUnlocked(OperationRankUnlock.BeginnerQuest);
    }

    private void OnClick()
    {
        if (!Start.IsPassed())
        {
            this.GetUIManager().ShowToast(RowText.GetText("Wait"));
            return;
        }
        Data.RefreshOnLogin();
        this.GetUIManager().FindPopup<UIPopupBeginnerQuest>()?.OpenFor(group);
    }
}
