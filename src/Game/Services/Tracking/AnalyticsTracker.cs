using System.Collections.Concurrent;
using Game.Platform.Accounts;
using Sdk.Analytics;

namespace Game.Services.Tracking;

/// <summary>
/// Base of the trackers of outside services. They differ in what they report, not in how: a report waits until the player
/// has signed in and the service is ready, and nothing is reported without the player's consent.
/// </summary>
public abstract class AnalyticsTracker(IAnalyticsService service) : Tracker
{
    private const int MostWaiting = 1000;   // the most reports that are kept for a service that is not ready, since it may never be

    private readonly ConcurrentQueue<(string Call, (string Key, object? Value)[] Values)> waiting = [];
    private string? userId;   // the account that was reported to the service; null before the service was started

    /// <summary>Whether the player allows reports to this service.</summary>
    protected abstract bool IsAllowed { get; }

    protected IAnalyticsService Service => service;

    /// <summary>Called once, when the player has signed in: tells the service what it needs before all reports.</summary>
    protected virtual void Introduce(string userId) => Identify(userId);

    /// <summary>Tells the service which account plays, also after a change of account.</summary>
    protected virtual void Identify(string userId) { }

    /// <summary>Sends a report, or keeps it until the service is ready. Can be called from any thread.</summary>
    protected void Report(string call, params (string Key, object? Value)[] values)
    {
        if (waiting.Count >= MostWaiting)
            waiting.TryDequeue(out _);
        waiting.Enqueue((call, values));
        if (Runtime.Current.Interlude != null && Runtime.Current.Routines.IsMainThread)
            Tick(0);   // no frame of the game comes while an advertisement fills the screen, and the service would take its end for the time of the report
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
