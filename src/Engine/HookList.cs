namespace Engine;

/// <summary>Components in the order in which they were added. The list may change while it is being enumerated.</summary>
internal sealed class HookList
{
    private readonly List<Component?> slots = [];
    private readonly Dictionary<Component, int> places = [];
    private int running;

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

    /// <summary>Calls the hook of each component that was in the list at the beginning and still is.</summary>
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
            return;   // some component leaves in nearly every frame of a fight, and a few empty slots cost less than moving all others up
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
