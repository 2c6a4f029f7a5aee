namespace Game.UI.Common;

/// <summary>How things explain themselves when the player first meets them.</summary>
public static class Lessons
{
    /// <summary>Shows a step of the tutorial, unless the player has seen it.</summary>
    public static void TeachOnce(this IPoolable teacher, int tutorialId)
    {
        teacher.GetUIManager()?.FindObject<UITutorial>()?.ShowTutorial(tutorialId);
        DataBase.Current.GetTutorial().Complete(tutorialId);
    }
}
