using Engine.UI;

namespace Game.UI.Quest;

/// <summary>Shows the progress of a quest. To save time, the text is only changed when the progress has changed.</summary>
internal sealed class QuestProgress(Text text, string separator)
{
    private int shown = -1;
    private int shownGoal;

    public void Show(in QuestInfoDataWrapper quest)
    {
        var (progress, goal) = (Math.Min(quest.GetProgress(), quest.GetGoal()), quest.GetGoal());
        if (progress == shown && goal == shownGoal)
            return;
        (shown, shownGoal) = (progress, goal);
        text.Content = $"{progress}{separator}{goal}";
    }
}
