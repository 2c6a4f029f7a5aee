namespace Engine;

/// <summary>Components in the order in which they came, safe to change while it is being run through.</summary>
internal sealed class HookList
{
    private readonly List<Component?> slots = [];
    private readonly Dictionary<Component, int> places = [];
    private int running;

    public int Count => places.Count;

    public int Slots => slots.Count;

    public Component? this[int slot] => slots[slot];

    public void Add(Component component)
    {
        if (places.TryAdd(component, slots.Count))
            slots.Add(component);
    }

    public void Remove(Component component)
    {
        if (places.Remove(component, out var slot))
            slots[slot] = null;
    }

    /// <summary>Calls each one that was there at the beginning and still is.</summary>
    public void Run(Action<Component> hook)
    {
        running++;
        var end = slots.Count;
        for (var i = 0; i < end; i++)
            slots[i]?.Guard(hook);
        running--;
        Compact();
    }

    public void Compact()
    {
        if (running > 0 || slots.Count * 4 <= places.Count * 5)
            return;   // in a fight somebody leaves in every frame: a few empty slots cost less than moving all the others up
        var next = 0;
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i] is not { } component)
                continue;
            if (next != i)
                (slots[next], places[component]) = (component, next);
            next++;
        }
        slots.RemoveRange(next, slots.Count - next);
    }
}
