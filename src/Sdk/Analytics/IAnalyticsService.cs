namespace Sdk.Analytics;

/// <summary>An outside service that is told what players do. Nobody tells it anything that the player has not agreed to.</summary>
public interface IAnalyticsService
{
    /// <summary>A view of the service covers the game (true), or has gone again.</summary>
    event Action<bool>? GameHidden;

    /// <summary>False until it takes reports.</summary>
    bool IsInitialized { get; }

    /// <param name="userId">The player; empty for a service that does not want to know.</param>
    void Initialize(string userId);

    /// <param name="call">What it is asked to do: the name of an event, or another of its operations, such as "set user property".</param>
    /// <param name="values">Texts, numbers and lists of them, by the names that this service gives them.</param>
    void Report(string call, params IReadOnlyList<(string Key, object? Value)> values);
}
