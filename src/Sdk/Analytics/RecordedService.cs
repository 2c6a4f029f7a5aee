using Engine;

namespace Sdk.Analytics;

/// <summary>Stands in for an outside service without a library for desktops: writes its reports to a list for developers.</summary>
internal sealed class RecordedService(string name, ServiceList list) : IAnalyticsService
{
    private const double StartSeconds = 0.2;   // starting takes a moment, as with a real service

    private string userId = "";
    private double readyAt = double.PositiveInfinity;

    /// <summary>Never raised, because the stand-in has no views.</summary>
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
