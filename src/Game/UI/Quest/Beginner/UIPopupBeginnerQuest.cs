using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Quest.Book;
using Game.UI.Store.Packages;
using Game.UI.Store.Vip;
using Game.UI.Widgets;

namespace Game.UI.Quest.Beginner;

/// <summary>The beginners' quests: a list of quests for each day on which the player logs in, and a hero as the final prize.</summary>
[InLobby]
public sealed class UIPopupBeginnerQuest : UIPopup
{
    public required Text titleText;
    public required Text txtPromise;   // tells which hero the player gets for the last day's quests
    public required UIHeroPicture hero;
    public required UIBeginnerQuestReward reward;
    public required ScrollView questScrollRect;
    public required Entity questRoot;
    public required UIQuest questPrefab;
    public UIBeginnerQuestDayTab[] tabs = [];

    private QuestRows rows = null!;
    private int group = 1;
    private int day;

    private static DataBase Data => DataBase.Current;

    private RowBeginnerQuestReward LastReward => BeginnerQuestRewardQueries.GetLastReward(Data.Tables, group);

    protected override void Init()
    {
        base.Init();
        questPrefab.Close();
        rows = new QuestRows(questPrefab, OnQuestRewarded);
        tabs = [.. tabs.OrderByDescending(tab => tab.Day)];
        foreach (var tab in tabs)
            tab.OnSelect += ShowDay;
    }

    public void OpenFor(int shownGroup)
    {
        if (!BeginnerQuestQueries.GetQuestsOfGroup(Data.Tables, shownGroup).Any())
            return;   // there are no quests in this group
        Open();
        SetUp(shownGroup);
    }

    public void SetUp(int shownGroup)
    {
        group = shownGroup;
        titleText.SetLocalizedText($"Lobby_Main_BeginnerQuest_{group}");
        txtPromise.SetLocalizedText($"BeginnerQuest_Promise_{group}");
        var prize = ItemDropQueries.RollDrops(Data.Tables, LastReward.Reward).FirstOrDefault().Id;
        hero.Show(prize);
        txtPromise.Entity.SetActive(!Data.GetLobby().GetInventory().HasHero(prize));   // the hero cannot join a second time
        reward.SetUp(group, LastReward.Condition);
        var unlocked = Math.Min(WaitingRewards.GetUnlockedDays(), BeginnerQuestQueries.GetLastDay(Data.Tables, group));
        var best = unlocked;
        foreach (var tab in tabs)
        {
            tab.SetUp(group);
            tab.SetLock(unlocked < tab.Day);
            if (tab.RefreshRedDot())
                best = Math.Min(best, tab.Day);
        }
        Array.Find(tabs, tab => tab.Day == best)?.Select();
        ShowDay(Math.Max(1, best));   // called directly, because the tab raises no event if it was selected before
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.TeachOnce(Lesson.BeginnerQuest);
    }

    protected override void OnClose()
    {
        var wasOpen = IsOpen();
        if (wasOpen && Data.GetRecord().GetRecord(RecordType.BeginnerQuestRewarded, 0) >= LastReward.Condition)
            Data.GetQuest().RefreshQuests();   // starts the next group of beginners' quests, as this one is finished
        base.OnClose();
        var isOnMap = this.GetMode<LobbyMode>()?.GetCurrentPage() is ILobbyPage { Tab: LobbyTabType.Map };
        if (!wasOpen || !isOnMap || Data.GetTutorial().IsCompleted(Lesson.BeginnerQuestSeen))
            return;
        Data.GetTutorial().Complete(Lesson.BeginnerQuestSeen);
        OnPackageNewbie().Forget();
    }

    private async Task OnPackageNewbie()
    {
        if (this.GetUIManager().FindPopup<UIPopupPackage>() is not { } offer || !await offer.OfferNext(ProductIds.NewcomerPackage))
            return;
        await offer.UntilClosed(GetCancellationToken());
        this.GetUIManager().FindPopup<UIPopupNewbie>()?.Open();
    }

    private void ShowDay(int shownDay)
    {
        day = shownDay;
        rows.Clear();
        var quests = BeginnerQuestQueries.GetQuestsOfDay(Data.Tables, group, day).Select(row => row.QuestId).OrderBy(QuestRows.OrderOf).ToList();
        foreach (var questId in quests)
            rows.Add(questId, questRoot);
        questRoot.Get<LayoutGroup>()?.Rebuild();
        questScrollRect.Offset = 0;
        rows.FocusReward();
    }

    private void OnQuestRewarded(UIQuest row)
    {
        reward.SetUp(group, LastReward.Condition);
        foreach (var tab in tabs)
            tab.RefreshRedDot();
        ShowDay(day);
    }
}
