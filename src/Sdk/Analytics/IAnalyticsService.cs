namespace Sdk.Analytics;

/// <summary>An outside service that gets reports about what players do, as far as they have agreed.</summary>
public interface IAnalyticsService
{
    /// <summary>Raised when a view of the service covers the game (true) or closes again (false).</summary>
    event Action<bool>? GameHidden;

    /// <summary>Whether the service accepts reports.</summary>
    bool IsInitialized { get; }

    /// <param name="userId">the player's id; empty for a service that must not know it</param>
    void Initialize(string userId);

    /// <param name="call">the name of an event, or of another operation such as "set user property"</param>
    /// <param name="values">texts, numbers and lists of them, with the names that the service uses</param>
    void Report(string call, params IReadOnlyList<(string Key, object? Value)> values);
}
