namespace Game.UI.Common;

/// <summary>Shows an explanation when the player first meets something new.</summary>
public static class Lessons
{
    /// <summary>Shows a step of the tutorial and then calls <paramref name="whenRead"/>. Does nothing if the player knows the step already.</summary>
    public static void TeachOnce(this IPoolable teacher, int tutorialId, Action? whenRead = null)
    {
        var isNew = !DataBase.Current.GetTutorial().IsCompleted(tutorialId);
        if (isNew && teacher.GetUIManager().FindObject<UITutorial>() is { } tutorial)
        {
            if (whenRead != null)
                tutorial.OnCompleted += whenRead;
            tutorial.ShowTutorial(tutorialId);
        }
        DataBase.Current.GetTutorial().Complete(tutorialId);
    }
}
