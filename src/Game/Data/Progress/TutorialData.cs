namespace Game.Data.Progress;

public sealed class TutorialData
{
    public List<int> completed = [];

    public static TutorialData Default() => new();
}
