using Engine;

namespace Sdk.Ads.Units;

/// <summary>
/// Does things later, on an entity that no change of scenes ends. In real time: a fight that is held behind a popup must not hold the
/// answer for which that popup waits.
/// </summary>
public sealed class QelRequestCoroutine : Component
{
    public static QelRequestCoroutine Create(string name) =>
        Runtime.Current.Scenes.Persistent.Add(new Entity(name)).Add(new QelRequestCoroutine());

    public void RequestWithDelay(Action? action, float seconds)
    {
        if (action == null || seconds < 0)
            Log.Error($"QelRequestCoroutine::Invalid Request()->IsActionNull:{action == null}, timeSec:{seconds}");
        else
            CO_RequestWithDelay(action, seconds).Forget();
    }

    private async Task CO_RequestWithDelay(Action action, float seconds)
    {
        await Wait.RealSeconds(seconds);
        if (!this.Exists())
            return;
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Error($"[QelRequestCoroutine] Action failed: {error}");
        }
    }
}
