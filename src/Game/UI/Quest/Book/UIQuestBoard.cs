using Engine.UI;

namespace Game.UI.Quest.Book;

/// <summary>The lists of quests: those of the day, those of the week and the achievements, with their rewards.</summary>
public sealed class UIQuestBoard : UIObject
{
    public UIQuestTab[] tabs = [];
    public required UIWeeklyReward weeklyReward;
    public required UIQuest questPrefab;
    public required Button btnClaimAll;
    public required ScrollView questScrollRect;
    public required Entity questRoot;
    public required ScrollView achievementScrollRect;
    public required Entity achievementRoot;

    private QuestRows rows = null!;
    private QuestType questType = QuestType.Daily;
    private bool isClaimingAll;

    /// <summary>Raised when the player has claimed the rewards of all quests of the day or the week.</summary>
    public event Action<QuestType>? OnListRewarded;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        questPrefab.Close();
        rows = new QuestRows(questPrefab, OnQuestRewarded);
        tabs = [.. tabs.OrderByDescending(tab => tab.Id)];
        foreach (var tab in tabs)
            tab.OnSelect += OnSelectTab;
        weeklyReward.OnClaimed += RefreshRedDots;
        btnClaimAll.Clicked += ClaimAll;
    }

    /// <summary>Opens a list in which a reward can be claimed. If there is none, opens the list that was open last.</summary>
    public void Show()
    {
        foreach (var tab in tabs)
        {
            if (tab.RefreshRedDot())
                questType = tab.Type;
        }
        Array.Find(tabs, tab => tab.Type == questType)?.Select();
        SetUp();
    }

    public void OnSelectTab(int id)
    {
        questType = (QuestType)id;
        SetUp();
    }

    public void SetUp()
    {
        weeklyReward.SetUp();
        Refresh();
    }

    private static IEnumerable<int> QuestsOf(QuestType type) => type == QuestType.Daily
        ? Data.Tables.GetRows<RowDailyQuest>().Select(row => row.QuestId)
        : Data.Tables.GetRows<RowWeeklyQuest>().Select(row => row.QuestId);

    private void Refresh()
    {
        rows.Clear();
        var isAchievement = questType == QuestType.Achievement;
        questScrollRect.Entity.SetActive(!isAchievement);
        achievementScrollRect.Entity.SetActive(isAchievement);
        weeklyReward.Entity.SetActive(!isAchievement);
        var (scroll, list) = isAchievement ? (achievementScrollRect, achievementRoot) : (questScrollRect, questRoot);
        foreach (var questId in (isAchievement ? FindAchievements() : QuestsOf(questType).OrderBy(QuestRows.OrderOf)).ToList())
            rows.Add(questId, list);
        btnClaimAll.Entity.SetActive(rows.FindRewards().Count > 1);
        list.Get<LayoutGroup>()?.Rebuild();
        scroll.Offset = 0;
        rows.FocusReward();
    }

    /// <summary>Finds the current step of each achievement. Those with a reward to claim come first, finished ones last.</summary>
    private static IEnumerable<int> FindAchievements()
    {
        return Data.Tables.GetRows<RowAchievement>().OrderBy(OrderOf).Select(row => row.Id).Distinct().Select(id => WaitingRewards.FindStep(id).QuestId);

        static int OrderOf(RowAchievement row) => QuestRows.OrderOf(row.QuestId) switch
        {
            0 => 0,
            1 => 10000 + row.Order,
            _ => 20000,
        };
    }

    private void ClaimAll()
    {
        isClaimingAll = true;
        foreach (var row in rows.FindRewards())
            row.ClaimReward();
        isClaimingAll = false;
        OnQuestsRewarded();
    }

    private void OnQuestRewarded(UIQuest row)
    {
        if (!isClaimingAll)   // otherwise the rows have to stay where they are until the last one is claimed
            OnQuestsRewarded();
    }

    private void OnQuestsRewarded()
    {
        if (questType != QuestType.Achievement)
        {
            weeklyReward.SetUp();
            if (QuestsOf(questType).All(id => Data.GetQuest().GetQuest(id).IsRewarded()))
                OnListRewarded?.Invoke(questType);
        }
        Refresh();
        RefreshRedDots();
    }

    private void RefreshRedDots()
    {
        foreach (var tab in tabs)
            tab.RefreshRedDot();
    }
}
