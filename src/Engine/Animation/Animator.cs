namespace Engine.Animation;

/// <summary>
/// Plays the clips of a controller on the entity and its parts. Switching it off and on again starts from the beginning. Each event of a
/// clip is raised exactly once per play, at any speed; events of a clip that is cut off are not raised.
/// </summary>
public sealed class Animator : Component
{
    private const float BlendSeconds = 0.06f;

    private readonly Dictionary<string, float> values = [];
    private readonly Dictionary<string, AnimatedPart> parts = [];
    private readonly List<(AnimatedPart Part, ClipTrack Track)> moved = [];   // the parts that the current clip moves, each with its track
    private AnimatorController? boundController;
    private float clipTime;
    private float blendTime;
    private int nextEvent;
    private int plays;

    public required AnimatorController Controller { get; set; }

    /// <summary>The part of the first clip that is skipped at the start, from 0 to 1, so that many figures of a kind don't move in step.</summary>
    public float Phase { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>The name of the current state; empty before the first.</summary>
    public string State => Current?.Name ?? "";

    public bool IsAtEnd => Current is { Clip.Loops: false } && clipTime >= Current.Clip.Seconds;

    private AnimatorState? Current { get; set; }

    public bool HasParameter(string name) => Controller.HasParameter(name);

    public void SetFloat(string name, float value) => values[name] = value;

    public void SetInt(string name, int value) => values[name] = value;

    public void SetBool(string name, bool value) => values[name] = value ? 1 : 0;

    public void SetTrigger(string name) => values[name] = 1;

    public void ResetTrigger(string name) => values[name] = 0;

    public float GetFloat(string name) => values.GetValueOrDefault(name);

    /// <summary>Goes back to the first state and puts all parts to rest; parameters keep their values.</summary>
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

    /// <summary>Moves the clips on by some seconds. The engine calls it every frame; 0 only shows the current pose.</summary>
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
        boundController = Controller;
        Current = null;
        foreach (var state in Controller.States.Values)
        {
            for (var i = 0; i < state.Clip.Tracks.Count; i++)
            {
                var track = state.Clip.Tracks[i];
                if (!parts.TryGetValue(track.Part, out var part))
                {
                    if ((track.Part == "" ? Entity : Entity.FindChild(track.Part)) is not { } entity)
                        continue;   // clips are shared, and not every creature has all the parts that they move
                    parts.Add(track.Part, part = new AnimatedPart(entity));
                }
                part.Use(track.Channel);
            }
        }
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
            end = clip.Seconds;   // the speed is infinite when it was computed from a duration of 0; the clip then goes straight to its end
        do
        {
            var reach = Math.Min(end, clip.Seconds);
            clipTime = reach;
            while (nextEvent < clip.Events.Count && clip.Events[nextEvent].Second <= reach)
            {
                var raised = clip.Events[nextEvent++];
                Entity.SendUpwards(raised.Method, raised.Argument);
                if (play != plays || !IsLive)
                    return;   // a listener of this event has started another state, so the rest of the old clip is dropped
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
        // In one frame there are never more steps than states: transitions that lead in a circle must not hang the game.
        for (var steps = Controller.States.Count; steps > 0 && FindTransition() is { } transition; steps--)
        {
            foreach (var condition in transition.Conditions)
            {
                if (Controller.IsTrigger(condition.Parameter))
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

    /// <summary>Transitions from any state may restart the current one only by a trigger; a lasting condition would restart it for ever.</summary>
    private bool IsOpenFromAnywhere(AnimatorTransition transition)
    {
        if (transition.To != Current)
            return true;
        foreach (var condition in transition.Conditions)
        {
            if (Controller.IsTrigger(condition.Parameter))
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
                _ => value == condition.Value,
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
