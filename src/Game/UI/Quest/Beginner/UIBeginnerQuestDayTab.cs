using Game.UI.Common;

namespace Game.UI.Quest.Beginner;

/// <summary>The tab for one day of the beginners' quests.</summary>
public sealed class UIBeginnerQuestDayTab : UITab
{
    public required Entity redDot;

    private int group = 1;

    public int Day => id;

    public void SetUp(int shownGroup) => group = shownGroup;

    /// <summary>Marks the day if the reward of one of its quests can be claimed. Answers whether it can.</summary>
    public bool RefreshRedDot()
    {
        var waits = WaitingRewards.HasOfDay(group, Day);
        redDot.SetActive(waits);
        return waits;
    }
}
