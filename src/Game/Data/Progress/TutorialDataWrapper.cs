namespace Game.Data.Progress;

/// <summary>Reads and changes the tutorial progress.</summary>
public readonly struct TutorialDataWrapper(TutorialData data)
{
    private readonly TutorialData _data = data;
}
