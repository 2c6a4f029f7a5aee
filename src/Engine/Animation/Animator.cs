namespace Engine.Animation;

/// <summary>
/// Plays the clips of a controller on the entity and its parts. Switched off and on again it starts from the beginning.
/// Each event of a clip is raised exactly once a play, at any speed; what a new state cuts off is not raised.
/// </summary>
public sealed class Animator : Component
{
    private const float BlendSeconds = 0.06f;

    private readonly Dictionary<string, float> values = [];
    private readonly Dictionary<string, AnimatedPart> parts = [];
    private readonly List<(AnimatedPart Part, ClipTrack Track)> moved = [];   // by the present clip
    private AnimatorController? boundController;
    private float clipTime;
    private float blendTime;
    private int nextEvent;
    private int plays;

    public required AnimatorController Controller { get; set; }

    /// <summary>The part of its first clip that has passed when it begins, so that many of a kind do not move in step.</summary>
    public float Phase { get; set; }

    /// <summary>Multiplies the speed of all clips.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The present state, "" before the first.</summary>
    public string State => Current?.Name ?? "";

    /// <summary>True when the clip of the present state has run to its end; never for a clip that loops.</summary>
    public bool IsAtEnd => Current is { Clip.Loops: false } && clipTime >= Current.Clip.Seconds;

    private AnimatorState? Current { get; set; }

    public bool HasParameter(string name) => Controller.Parameters.ContainsKey(name);

    public void SetFloat(string name, float value) => values[name] = value;

    public void SetInt(string name, int value) => values[name] = value;

    public void SetBool(string name, bool value) => values[name] = value ? 1 : 0;

    public void SetTrigger(string name) => values[name] = 1;

    public void ResetTrigger(string name) => values[name] = 0;

    public float GetFloat(string name) => values.GetValueOrDefault(name);

    /// <summary>Back to the first state and the rest of all parts; parameters keep their values.</summary>
    public void Rebind()
    {
        Bind();
        foreach (var part in parts.Values)
            part.Rest();
        if (Controller.Start is { } start)
        {
            Enter(start, blends: false);
            clipTime = Phase * start.Clip.Seconds;
        }
    }

    /// <summary>Starts a state at once, from its beginning.</summary>
    public void Play(string state)
    {
        Bind();
        Enter(Controller.States.GetValueOrDefault(state)
            ?? throw new ArgumentException($"There is no state '{state}' on {Entity.Name}"), blends: true);
    }

    /// <summary>Moves on by some seconds. The engine does so every frame; a time of 0 only shows the pose.</summary>
    public void Advance(float seconds)
    {
        if (boundController != Controller)
            Rebind();
        if (Current == null)
            return;
        FollowTransitions();
        var play = plays;
        var left = seconds * Speed * SpeedOf(Current);
        RunClip(left);
        if (play == plays)
            FollowTransitions();
        blendTime += seconds;
        Pose();
    }

    protected internal override void OnEnabled()
    {
        Rebind();
        Runtime.Current.Animators.Add(this);
        Pose();
    }

    protected internal override void OnDisabled()
    {
        Runtime.Current.Animators.Remove(this);
        if (!Entity.ActiveInHierarchy)
            values.Clear();
    }

    private void Bind()
    {
        if (boundController == Controller)
            return;
        foreach (var part in parts.Values)
            part.Rest();
        parts.Clear();
        values.EnsureCapacity(Controller.Parameters.Count);
        boundController = Controller;
        Current = null;
        var mostTracks = 0;
        foreach (var state in Controller.States.Values)
        {
            mostTracks = Math.Max(mostTracks, state.Clip.Tracks.Count);
            for (var i = 0; i < state.Clip.Tracks.Count; i++)
            {
                var track = state.Clip.Tracks[i];
                if (!parts.TryGetValue(track.Part, out var part))
                {
                    if ((track.Part == "" ? Entity : Entity.FindChild(track.Part)) is not { } entity)
                        continue;   // creatures lack some of the parts that their shared clips move
                    parts.Add(track.Part, part = new AnimatedPart(entity));
                }
                part.Use(track.Channel);
            }
        }
        moved.EnsureCapacity(mostTracks);
        FindListeners();
    }

    private void FindListeners()
    {
        if (Controller.IsHeard)
            return;
        Controller.IsHeard = true;
        foreach (var state in Controller.States.Values)
        {
            for (var i = 0; i < state.Clip.Events.Count; i++)
                Messages.Expect(Entity, state.Clip.Events[i].Method);
        }
    }

    private void Enter(AnimatorState state, bool blends)
    {
        plays++;
        Current = state;
        clipTime = 0;
        nextEvent = 0;
        blendTime = blends ? 0 : BlendSeconds;
        moved.Clear();
        for (var i = 0; i < state.Clip.Tracks.Count; i++)
        {
            var track = state.Clip.Tracks[i];
            if (parts.TryGetValue(track.Part, out var part))
                moved.Add((part, track));
        }
        foreach (var part in parts.Values)
            part.BeginBlend();
    }

    private float SpeedOf(AnimatorState state) =>
        state.SpeedParameter != null && values.TryGetValue(state.SpeedParameter, out var speed) ? speed : 1;

    private void RunClip(float seconds)
    {
        var clip = Current!.Clip;
        var play = plays;
        var end = clipTime + seconds;
        if (!(end < float.MaxValue))
            end = clip.Seconds;   // a time of nothing gives a speed without limit
        do
        {
            var reach = Math.Min(end, clip.Seconds);
            clipTime = reach;
            while (nextEvent < clip.Events.Count && clip.Events[nextEvent].Second <= reach)
            {
                var raised = clip.Events[nextEvent++];
                Entity.SendUpwards(raised.Method, raised.Argument);
                if (play != plays || !IsLive)
                    return;   // whoever heard it has started something else
            }
            if (!clip.Loops || reach < clip.Seconds || clip.Seconds <= 0)
                return;
            end = Math.Min(end - clip.Seconds, clip.Seconds * 2);
            clipTime = 0;
            nextEvent = 0;
        }
        while (end > 0);
    }

    private void FollowTransitions()
    {
        // One frame never needs more steps than there are states; a ring of open transitions must not hang the game.
        for (var steps = Controller.States.Count; steps > 0 && FindTransition() is { } transition; steps--)
        {
            foreach (var condition in transition.Conditions)
            {
                if (Controller.Parameters[condition.Parameter] == ParameterKind.Trigger)
                    values[condition.Parameter] = 0;
            }
            Enter(transition.To, blends: true);
        }
    }

    private AnimatorTransition? FindTransition()
    {
        var transitions = Controller.Transitions;
        for (var i = 0; i < transitions.Count; i++)
        {
            var transition = transitions[i];
            var leaves = transition.From == "" ? IsOpenFromAnywhere(transition) : transition.From == Current!.Name;
            if (leaves && (!transition.AtEnd || IsAtEnd) && Holds(transition.Conditions))
                return transition;
        }
        return null;
    }

    /// <summary>A trigger may start the state that plays anew; a lasting condition would do so for ever.</summary>
    private bool IsOpenFromAnywhere(AnimatorTransition transition)
    {
        if (transition.To != Current)
            return true;
        foreach (var condition in transition.Conditions)
        {
            if (Controller.Parameters[condition.Parameter] == ParameterKind.Trigger)
                return true;
        }
        return false;
    }

    private bool Holds(Condition[] conditions)
    {
        foreach (var condition in conditions)
        {
            var value = GetFloat(condition.Parameter);
            var holds = condition.Comparison switch
            {
                Comparison.Above => value > condition.Value,
                Comparison.Below => value < condition.Value,
                Comparison.Equal => value == condition.Value,
                _ => value != condition.Value,
            };
            if (!holds)
                return false;
        }
        return true;
    }

    private void Pose()
    {
        if (Current == null)
            return;
        var clip = Current.Clip;
        var time = clip.Seconds <= 0 ? 1 : clipTime / clip.Seconds;
        foreach (var part in parts.Values)
            part.Clear();
        foreach (var (part, track) in moved)
            part.Add(track.Channel, track.Curve(time));
        var blend = Math.Min(1, blendTime / BlendSeconds);
        foreach (var part in parts.Values)
            part.Apply(blend);
    }
}
