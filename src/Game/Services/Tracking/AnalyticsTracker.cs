using System.Collections.Concurrent;
using Game.Platform.Accounts;
using Sdk.Analytics;

namespace Game.Services.Tracking;

/// <summary>
/// Base of the trackers of outside services. They differ in what they tell, not in how: a report waits until the player has
/// signed in and the service is ready, and nobody hears what the player has not agreed to.
/// </summary>
public abstract class AnalyticsTracker(IAnalyticsService service) : Tracker
{
    private const int MostWaiting = 1000;   // of a service that never gets ready

    private readonly ConcurrentQueue<(string Call, (string Key, object? Value)[] Values)> waiting = [];
    private string? userId;   // whom the service knows; null before it was started

    /// <summary>Whether the player lets this service know.</summary>
    protected abstract bool IsAllowed { get; }

    protected IAnalyticsService Service => service;

    /// <summary>Once, when the player has signed in: tells the service what it has to know before all reports.</summary>
    protected virtual void Introduce(string userId) => Identify(userId);

    /// <summary>Tells the service who plays, also after a change of account.</summary>
    protected virtual void Identify(string userId) { }

    /// <summary>May come from any thread.</summary>
    protected void Report(string call, params (string Key, object? Value)[] values)
    {
        if (waiting.Count >= MostWaiting)
            waiting.TryDequeue(out _);
        waiting.Enqueue((call, values));
    }

    protected override void Tick(float deltaTime)
    {
        if (!AuthService.IsSignedIn || (waiting.IsEmpty && userId == AuthService.UserId))
            return;
        if (!IsAllowed)
        {
            waiting.Clear();
        }
        else if (userId == null)
        {
            userId = AuthService.UserId;
            service.Initialize(userId);
            Introduce(userId);
        }
        else if (service.IsInitialized)
        {
            while (waiting.TryDequeue(out var report))
                service.Report(report.Call, report.Values);
            if (userId != AuthService.UserId)
                Identify(userId = AuthService.UserId);
        }
    }
}
