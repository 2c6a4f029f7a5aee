using Game.UI.Common;

namespace Game.UI.Quest.Book;

/// <summary>The tab of a list of quests.</summary>
public sealed class UIQuestTab : UITab
{
    public required Entity redDot;

    public QuestType Type => (QuestType)id;

    /// <summary>Marks the tab if a reward in its list can be claimed. Answers whether it can.</summary>
    public bool RefreshRedDot()
    {
        var waits = WaitingRewards.Has(Type);
        redDot.SetActive(waits);
        return waits;
    }
}
