using System.Reflection;

namespace Engine;

/// <summary>The hooks, such as OnFrame, that a component class overrides.</summary>
[Flags]
internal enum Wanted : byte
{
    None = 0,
    Start = 1,
    PhysicsStep = 2,
    Frame = 4,
    AfterFrame = 8,
    Collisions = 16,
    TriggerStay = 32,
    TriggerExit = 64,
}

/// <summary>
/// Keeps lists of live components by the hooks that they override, and calls these. Components may be added, removed and switched while a
/// hook runs; nothing is allocated once the lists have grown.
/// </summary>
internal sealed class Hooks
{
    private static readonly Dictionary<Type, Wanted> wantedByType = [];

    private readonly HookList starts = new();
    private readonly HookList physicsSteps = new();
    private readonly HookList[] frames = [.. Enum.GetValues<FrameGroup>().Select(_ => new HookList())];
    private readonly HookList afterFrames = new();
    private readonly Stack<List<Component>> spareLists = [];

    public void AddStart(Component component)
    {
        if (!component.IsStarted && (component.Wanted & Wanted.Start) != 0)
            starts.Add(component);
    }

    public void AddFrames(Component component)
    {
        var wanted = component.Wanted;
        if ((wanted & Wanted.PhysicsStep) != 0)
            physicsSteps.Add(component);
        if ((wanted & Wanted.Frame) != 0)
            frames[(int)component.FrameGroup].Add(component);
        if ((wanted & Wanted.AfterFrame) != 0)
            afterFrames.Add(component);
    }

    public void Remove(Component component)
    {
        var wanted = component.Wanted;
        if ((wanted & Wanted.Start) != 0 && !component.IsStarted)
            starts.Remove(component);
        if ((wanted & Wanted.PhysicsStep) != 0)
            physicsSteps.Remove(component);
        if ((wanted & Wanted.Frame) != 0)
            frames[(int)component.FrameGroup].Remove(component);
        if ((wanted & Wanted.AfterFrame) != 0)
            afterFrames.Remove(component);
    }

    public void RunStarts()
    {
        for (var i = 0; i < starts.Slots; i++)   // the list may grow meanwhile: components created by a start are started at once
        {
            if (starts[i] is not { } component)
                continue;
            starts.Remove(component);
            component.IsStarted = true;
            component.Guard(static started => started.OnStart());
        }
        starts.Compact();
    }

    public void RunPhysicsSteps() => physicsSteps.Run(static component => component.OnPhysicsStep());

    public void RunFrames()
    {
        foreach (var group in frames)
            group.Run(static component => component.OnFrame(Runtime.Current.Clock.FrameTime));
    }

    public void RunAfterFrames() =>
        afterFrames.Run(static component => component.OnAfterFrame(Runtime.Current.Clock.FrameTime));

    public List<Component> BorrowList() => spareLists.TryPop(out var list) ? list : [];

    public void ReturnList(List<Component> list)
    {
        list.Clear();
        spareLists.Push(list);
    }

    public static Wanted WantedBy(Type type)
    {
        if (wantedByType.TryGetValue(type, out var wanted))
            return wanted;
        if (Overrides(type, nameof(Component.OnStart)))
            wanted |= Wanted.Start;
        if (Overrides(type, nameof(Component.OnPhysicsStep)))
            wanted |= Wanted.PhysicsStep;
        if (Overrides(type, nameof(Component.OnFrame)))
            wanted |= Wanted.Frame;
        if (Overrides(type, nameof(Component.OnAfterFrame)))
            wanted |= Wanted.AfterFrame;
        if (Overrides(type, nameof(Component.OnCollisionEnter)) || Overrides(type, nameof(Component.OnCollisionStay)))
            wanted |= Wanted.Collisions;
        if (Overrides(type, nameof(Component.OnTriggerStay)))
            wanted |= Wanted.TriggerStay;
        if (Overrides(type, nameof(Component.OnTriggerExit)))
            wanted |= Wanted.TriggerExit;
        return wantedByType[type] = wanted;
    }

    private static bool Overrides(Type type, string hook)
    {
        var method = type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            ?? throw new MissingMethodException(type.Name, hook);
        return method.DeclaringType != typeof(Component);
    }
}
