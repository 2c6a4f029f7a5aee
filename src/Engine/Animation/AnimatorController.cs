namespace Engine.Animation;

public enum Comparison
{
    Above,
    Below,
    Equal,
}

public readonly record struct Condition(string Parameter, Comparison Comparison, float Value)
{
    public static implicit operator Condition(string trigger) => new(trigger, Comparison.Above, 0.5f);
}

/// <summary>The states of an animator, its parameters and the transitions between states. Built once and shared by all figures that move alike.</summary>
public sealed class AnimatorController
{
    private readonly Dictionary<string, bool> parameters = [];   // whether each is a trigger
    private readonly Dictionary<string, AnimatorState> states = [];

    public IReadOnlyDictionary<string, AnimatorState> States => states;

    internal AnimatorState? Start { get; private set; }

    /// <summary>Whether some animator has already looked up the methods that the events of its clips call.</summary>
    internal bool IsHeard { get; set; }

    internal List<AnimatorTransition> Transitions { get; } = [];

    public bool HasParameter(string name) => parameters.ContainsKey(name);

    public bool IsTrigger(string parameter) => parameters[parameter];

    /// <summary>Adds parameters that keep their value: numbers, or switches that are 0 or 1.</summary>
    public AnimatorController Parameter(params ReadOnlySpan<string> names) => AddParameters(names, areTriggers: false);

    /// <summary>Adds switches that are turned off again by the transition that they start.</summary>
    public AnimatorController Trigger(params ReadOnlySpan<string> names) => AddParameters(names, areTriggers: true);

    /// <summary>Adds a state; the first one is where the animator starts. The value of a speed parameter multiplies the speed of the clip.</summary>
    public AnimatorController State(string name, Clip clip, string? speedParameter = null)
    {
        if (speedParameter != null)
            RequireParameter(speedParameter);
        var state = new AnimatorState(name, clip, speedParameter);
        states.Add(name, state);
        Start ??= state;
        return this;
    }

    /// <summary>Adds a transition that happens as soon as all conditions hold. From "" means from every state but the target itself.</summary>
    public AnimatorController When(string from, string to, params Condition[] conditions) =>
        Add(from, to, atEnd: false, conditions);

    /// <summary>Adds a transition that happens when the clip has reached its end and all conditions hold.</summary>
    public AnimatorController Then(string from, string to, params Condition[] conditions) =>
        Add(from, to, atEnd: true, conditions);

    private AnimatorController Add(string from, string to, bool atEnd, Condition[] conditions)
    {
        if (from != "" && !states.ContainsKey(from))
            throw new ArgumentException($"There is no state '{from}'");
        if (!states.TryGetValue(to, out var target))
            throw new ArgumentException($"There is no state '{to}'");
        foreach (var condition in conditions)
            RequireParameter(condition.Parameter);
        Transitions.Add(new AnimatorTransition(from, target, atEnd, conditions));
        return this;
    }

    private AnimatorController AddParameters(ReadOnlySpan<string> names, bool areTriggers)
    {
        foreach (var name in names)
            parameters.Add(name, areTriggers);
        return this;
    }

    private void RequireParameter(string name)
    {
        if (!HasParameter(name))
            throw new ArgumentException($"There is no parameter '{name}'");
    }
}

public sealed record AnimatorState(string Name, Clip Clip, string? SpeedParameter);

internal sealed record AnimatorTransition(string From, AnimatorState To, bool AtEnd, Condition[] Conditions);
