namespace Game.Data.Progress;

/// <summary>Reads and changes the tutorial steps done.</summary>
public readonly struct TutorialDataWrapper(TutorialData data)
{
    private readonly TutorialData _data = data;

    public bool IsCompleted(int id) => _data.completed.Contains(id);

    public void Complete(int id)
    {
        if (!IsCompleted(id))
            _data.completed.Add(id);
    }

    /// <summary>Lets the step be shown again.</summary>
    public void Uncomplete(int id) => _data.completed.Remove(id);
}
