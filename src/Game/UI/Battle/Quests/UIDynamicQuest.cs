using Engine.UI;
using Game.Play;
using Game.UI.Quest;
using Game.UI.Widgets;

namespace Game.UI.Battle.Quests;

/// <summary>The timed quest of a run: counts down its time, then gives the reward or tells that it is too late.</summary>
public sealed class UIDynamicQuest : UIObject
{
    private const float FocusScale = 2;
    private const double RevealSec = 0.3;   // how long it takes until a new room can be seen completely

    private static int lastFocusedQuestId = -1;

    public required Text nameText;
    public required Text progressText;
    public required Text limitSecText;
    public required Button button;
    public required UIGrade grade;
    public required Entity ani;

    private QuestProgress progress = null!;
    private QuestInfoDataWrapper quest;
    private RunningTime timeLeft;

    private static DynamicQuestDataWrapper Timed => DataBase.Current.GetDungeon().GetDynamicQuest();

    private static ITableStore Tables => DataBase.Current.Tables;

    protected override void Init()
    {
        progress = new QuestProgress(progressText, "/");
        button.Clicked += OnClickQuest;
        this.GetUIManager().AddObject(this);
        if (this.GetMode<DungeonMode>()?.News is { } news)
        {
            news.QuestBegan += Open;
            news.QuestEnded += ShowEnd;
        }
        Entity.SetActive(false);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (!Timed.IsActive())
        {
            lastFocusedQuestId = -1;   // a run that was given up may have left the id of its quest here
            Close();
            return;
        }
        var row = Tables.FindDynamicQuest(Timed.GetId());
        nameText.Content = RowText.GetText(Tables.FindQuest(row.QuestId).TextKey);
        grade.SetGrade(row.Grade);
        quest = DataBase.Current.GetQuest().GetQuest(row.QuestId);
        limitSecText.Entity.SetActive(row.LimitSec > 0);
        if (row.Id == lastFocusedQuestId)
            return;
        lastFocusedQuestId = row.Id;
        Focus().Forget();
    }

    protected override void Tick(float deltaTime)
    {
        if (!quest.IsValid() || !Timed.IsActive())
        {
            Close();
            return;
        }
        if (!Timed.Tick(IsClockHeld() ? 0 : deltaTime))
            Fail();
        else if (quest.IsCompleted())
            Reward();
        else
            ShowState();
    }

    // The clock stops with the last monster, and that of a room's quest starts with its fight: the player may have closed the game in it, and then it
    // begins anew when the hero leaves the door.
    private bool IsClockHeld() => this.GetMode<DungeonMode>() is { } mode
        && (mode.IsFightWon || (mode.GetRoomState() == RoomState.Ready && Tables.FindDynamicQuest(Timed.GetId()).Type == DynamicQuestType.Room));

    private void OnClickQuest() => this.GetUIManager().FindPopup<UIPopupDynamicQuest>()?.Open();

    // Shows how the quest has ended. The task ends when the player has seen the notice.
    private async Task ShowEnd(bool inTime)
    {
        lastFocusedQuestId = -1;   // the same quest may come again, and must then be introduced again
        UIDynamicQuestNotice? notice = inTime
            ? this.GetUIManager().FindObject<UIDynamicQuestReward>()   // opened before the quest is marked as ended, as the notice reads its reward
            : this.GetUIManager().FindObject<UIDynamicQuestFail>();
        notice?.Open();
        this.Ring(inTime);
        if (notice != null)
            await Wait.Until(() => !notice.Entity.ActiveSelf, GetCancellationToken());
    }

    private void Fail()
    {
        ShowEnd(inTime: false).Forget();
        Timed.Fail();
        Close();
    }

    private void Reward()
    {
        ShowEnd(inTime: true).Forget();
        Timed.Complete();
        Close();
    }

    private void ShowState()
    {
        progress.Show(quest);
        timeLeft.Show(limitSecText, (int)Timed.GetLimitSec());
    }

    private async Task Focus()
    {
        if (this.GetUIManager().FindObject<UIDungeonOnboarding>() is not { } onboarding)
            return;
        button.Enabled = false;
        try
        {
            await Wait.Until(() => !Runtime.Current.Painter.IsCovered, GetCancellationToken());
            await Wait.Seconds(RevealSec, GetCancellationToken());
            await onboarding.Focus(ani, FocusScale, 0);
        }
        finally
        {
            if (button.Exists())
                button.Enabled = true;
        }
    }
}
