using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Quest.Book;

/// <summary>The rows that show the quests of a list. They are created once and reused for every list.</summary>
internal sealed class QuestRows(UIQuest prefab, Action<UIQuest> onReward)
{
    private readonly Cells<UIQuest> rows = new(prefab, row => row.OnReward += onReward);

    /// <summary>The place of a quest in the list: first those with a reward to claim, last those whose reward was claimed.</summary>
    public static int OrderOf(int questId)
    {
        var quest = DataBase.Current.GetQuest().GetQuest(questId);
        return quest.IsRewardable() ? 0 : quest.IsRewarded() ? 2 : 1;
    }

    public void Clear() => rows.Clear();

    public void Add(int questId, Entity list)
    {
        if (questId != 0)
            rows.Add(list).SetUp(questId);
    }

    /// <summary>The rows whose rewards can be claimed.</summary>
    public List<UIQuest> FindRewards() => [.. rows.Where(row => row.rewardButton.Entity.ActiveSelf)];

    /// <summary>For keyboard and game pad: puts the focus on the next reward that can be claimed.</summary>
    public void FocusReward()
    {
        var focus = Runtime.Current.Interface.Focus;
        if (focus.Current != null && FindRewards().FirstOrDefault() is { } next)
            focus.Set(next.rewardButton.Entity.Get<Element>());
    }
}
