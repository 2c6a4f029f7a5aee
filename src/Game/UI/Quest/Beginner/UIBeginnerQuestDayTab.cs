using Game.UI.Common;

namespace Game.UI.Quest.Beginner;

public sealed class UIBeginnerQuestDayTab : UITab
{
    public required Entity redDot;

    private int group = 1;

    public int Day => id;

    public void SetUp(int shownGroup) => group = shownGroup;

    /// <summary>Tells when a locked day opens. Called by the layout.</summary>
    public void TellLock() => this.GetUIManager().ShowToast(RowText.GetText("BeginnerQuest_Locked"));

    /// <summary>Puts a mark on the tab if a reward of this day can be claimed. Returns whether it can.</summary>
    public bool RefreshRedDot()
    {
        var waits = WaitingRewards.HasOfDay(group, Day);
        redDot.SetActive(waits);
        return waits;
    }
}
