using Engine;

namespace Sdk.Ads.Units;

/// <summary>
/// Runs delayed calls on an entity that no change of scenes destroys. It uses real time, because a popup that waits for an answer may have paused the game.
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
