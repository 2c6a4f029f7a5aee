using Game.UI.Common;

namespace Game.UI.Quest.Book;

public sealed class UIQuestTab : UITab
{
    public required Entity redDot;

    public QuestType Type => (QuestType)id;

    /// <summary>Puts a mark on the tab if a reward in its list can be claimed. Returns whether it can.</summary>
    public bool RefreshRedDot()
    {
        var waits = WaitingRewards.Has(Type);
        redDot.SetActive(waits);
        return waits;
    }
}
