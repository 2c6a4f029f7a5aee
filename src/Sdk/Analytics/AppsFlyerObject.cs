using Engine;

namespace Sdk.Analytics;

/// <summary>Stands in for the service that knows where players come from. It returns what the settings say, which is usually nothing.</summary>
public sealed class AppsFlyerObject : Component
{
    public static Entity Build()
    {
        var entity = new Entity(AppsFlyerInstallSource.AppsFlyerObjectName);
        entity.Add(new AppsFlyerObject());
        return entity;
    }

    protected override void OnStart()
    {
        if (AnalyticsSettings.Instance.conversionData.Length > 0)
            Tell(AnalyticsSettings.Instance.conversionData).Forget();
    }

    private async Task Tell(string conversionData)
    {
        const string Listener = nameof(AppsFlyerInstallSource.onConversionDataSuccess);
        await Wait.Until(() => Entity.Hears(Listener));
        Entity.Send(Listener, conversionData);
    }
}
