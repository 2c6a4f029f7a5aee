using System.Numerics;

namespace AutoPlayer;

/// <summary>Something to do in the lobby before the next run.</summary>
internal interface IErrand
{
    /// <summary>The name for messages.</summary>
    string Name { get; }

    bool HasWork { get; }

    /// <summary>The next place to tap; null when nothing is left to do.</summary>
    Vector2? FindStep();
}
