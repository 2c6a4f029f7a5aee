namespace Game.Data.Progress;

public readonly struct TutorialDataWrapper(TutorialData data)
{
    private readonly TutorialData _data = data;

    public bool IsCompleted(int id) => _data.completed.Contains(id);

    public void Complete(int id)
    {
        if (!IsCompleted(id))
            _data.completed.Add(id);
    }

    public void Uncomplete(int id) => _data.completed.Remove(id);
}
