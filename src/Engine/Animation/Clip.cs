namespace Engine.Animation;

/// <summary>The property of a part that a clip changes. Positions and angles are added to those of the resting part, scales and alpha multiplied.</summary>
public enum Channel
{
    X,
    Y,
    Angle,
    ScaleX,
    ScaleY,
    Alpha,

    /// <summary>Switches the part on while the value is above 0.5.</summary>
    Active,
}

/// <summary>A component that can fade, such as a sprite or a group of views.</summary>
public interface IFadable
{
    float Alpha { get; set; }
}

/// <summary>
/// A movement of named parts, with events that call methods by name on the animated entity and its parents. The part
/// "" is the animated entity itself.
/// </summary>
public sealed class Clip(float seconds, bool loops = false)
{
    private readonly List<ClipTrack> tracks = [];
    private readonly List<ClipEvent> events = [];

    /// <summary>The length at normal speed.</summary>
    public float Seconds { get; } = seconds;

    public bool Loops { get; } = loops;

    public IReadOnlyList<ClipTrack> Tracks => tracks;

    /// <summary>The events in the order of their times.</summary>
    public IReadOnlyList<ClipEvent> Events => events;

    public Clip Move(string part, Channel channel, Curve curve)
    {
        tracks.Add(new ClipTrack(part, channel, curve));
        return this;
    }

    /// <summary>Calls a method at a moment of the clip, or at its end when no time is given.</summary>
    public Clip Event(string method, object? argument = null, float? atSecond = null)
    {
        var moment = Math.Clamp(atSecond ?? Seconds, 0, Seconds);
        var place = events.FindIndex(other => other.Second > moment);
        events.Insert(place < 0 ? events.Count : place, new ClipEvent(moment, method, argument));
        return this;
    }
}

public readonly record struct ClipTrack(string Part, Channel Channel, Curve Curve);

public readonly record struct ClipEvent(float Second, string Method, object? Argument);
