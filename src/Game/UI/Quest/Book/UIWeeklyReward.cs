using Engine.UI;
using Game.Play;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Quest.Book;

/// <summary>The progress bar of the daily or the weekly quests. It advances with each quest whose reward was claimed, and has a gift at each of its steps.</summary>
public sealed class UIWeeklyReward : UIObject
{
    public required Bar slider;
    public required Text progressText;
    public required Text remainTime;
    public UIContentsReward[] rewards = [];

    private RunningTime timeLeft;

    public event Action? OnClaimed;

    private static DataBase Data => DataBase.Current;

    private static int Exp => Data.GetRecord().GetRecord(RecordType.WeeklyExp, 0);

    protected override void Init()
    {
        foreach (var step in rewards)
            step.OnSelect += ClaimReward;
    }

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded)
            return;
        var schedule = Data.GetSchedule().GetSchedule(ScheduleDataId.WeeklyQuest);
        remainTime.Entity.SetActive(!schedule.IsPassed());
        timeLeft.Show(remainTime, schedule.GetRemainSeconds());
    }

    public void SetUp()
    {
        var most = WeeklyRewardQueries.GetLastWeeklyReward(Data.Tables).Condition;
        var shown = Math.Min(Exp, most);   // a week has more quests than the last gift asks for
        slider.FillAmount = (float)shown / most;
        progressText.Content = $"{shown} / {most}";
        foreach (var step in rewards)
            step.SetUpWeekly(Exp);
    }

    public void ClaimReward(UIContentsReward step)
    {
        this.PlaySteps(this.GetMode<LobbyMode>()?.ClaimWeek(step.Id), rewards);
        foreach (var reward in rewards)
            reward.SetUpWeekly(Exp);
        OnClaimed?.Invoke();
    }
}
