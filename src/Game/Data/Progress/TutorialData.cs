namespace Game.Data.Progress;

/// <summary>The tutorial steps done.</summary>
public sealed class TutorialData
{
    public List<int> completed = [];

    public static TutorialData Default() => new();
}
