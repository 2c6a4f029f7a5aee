namespace Engine.UI;

/// <summary>Arranges the layout groups that have changed, once a frame. Repeats that until no element moves or changes its size any more.</summary>
internal sealed class Arranger
{
    private const int MostRounds = 8;

    private readonly List<LayoutGroup> live = [];
    private List<LayoutGroup> changed = [];
    private List<LayoutGroup> working = [];

    public void Enlist(LayoutGroup group) => live.Add(group);

    public void Strike(LayoutGroup group) => live.Remove(group);

    public void Add(LayoutGroup group) => changed.Add(group);

    public void Run()
    {
        for (var i = 0; i < live.Count; i++)
            live[i].CheckChildren();
        for (var round = 0; changed.Count > 0 && round < MostRounds; round++)
        {
            (working, changed) = (changed, working);
            for (var i = working.Count - 1; i >= 0; i--)   // backwards, because inner groups were enabled last and have to be arranged first
                working[i].ArrangeIfDirty();
            working.Clear();
        }
    }
}
