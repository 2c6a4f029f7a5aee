using System.Numerics;

namespace AutoPlayer;

/// <summary>Something to see to in the lobby, before the next run.</summary>
internal interface IErrand
{
    /// <summary>For messages.</summary>
    string Name { get; }

    /// <summary>Whether it is worth going there.</summary>
    bool HasWork { get; }

    /// <summary>What to tap next; null when there is nothing to do.</summary>
    Vector2? FindStep();
}
