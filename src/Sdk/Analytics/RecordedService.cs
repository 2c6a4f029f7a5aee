using Engine;

namespace Sdk.Analytics;

/// <summary>Stands in for a service whose own library does not exist here: what it would have been told goes to a list for developers.</summary>
internal sealed class RecordedService(string name, ServiceList list) : IAnalyticsService
{
    private const double StartSeconds = 0.2;   // the real ones take their time too

    private string userId = "";
    private double readyAt = double.PositiveInfinity;

    /// <summary>It has no views.</summary>
    public event Action<bool>? GameHidden
    {
        add { }
        remove { }
    }

    public bool IsInitialized => Runtime.Current.Clock.RealTime >= readyAt;

    public void Initialize(string userId)
    {
        this.userId = userId;
        readyAt = Runtime.Current.Clock.RealTime + StartSeconds;
    }

    public void Report(string call, params IReadOnlyList<(string Key, object? Value)> values) => list.Add(name, userId, call, values);
}
