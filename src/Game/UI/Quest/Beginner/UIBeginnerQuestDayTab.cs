using Game.UI.Common;

namespace Game.UI.Quest.Beginner;

/// <summary>A day of the book for beginners.</summary>
public sealed class UIBeginnerQuestDayTab : UITab
{
    public required Entity redDot;

    private int group = 1;

    public int Day => id;

    public void SetUp(int shownGroup) => group = shownGroup;

    /// <summary>Marks the day when one of its quests waits for the player, and tells so.</summary>
    public bool RefreshRedDot()
    {
        var waits = WaitingRewards.HasOfDay(group, Day);
        redDot.SetActive(waits);
        return waits;
    }
}
