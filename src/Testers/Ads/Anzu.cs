/*
 * Imitates an advertising service with timers and local pictures. The static class holds the
 * settings and the running state, and its start-up clock moves only while something calls Update
 * in each frame, which AnzuDriver does from its entity. Each AnzuAd keeps a clock of its own and
 * reads just the shared state, so it stands still while that is Disabled or Paused. Register for
 * the static events before calling Start, because Start itself can raise one.
 */
using System.Numerics;
using Engine;
using Engine.Drawing;

namespace Testers.Ads;

internal enum AnzuState
{
    Disabled,
    Paused,
    Active,
}

/// <summary>The pictures for a placement in the world. Without pictures nothing is shown.</summary>
internal sealed record AnzuChannel(int Id, string Name, float AspectRatio, IReadOnlyList<string> Pictures);

internal sealed record AnzuSettings(string AppKey, string AppIdentifier, string LogLevel);

/// <summary>Stands in for a service that places advertisements in the world of a game. <see cref="Update"/> must be called in each frame.</summary>
internal static class Anzu
{
    private const float SecondsUntilLogic = 0.5f;
    private const float SecondsUntilReady = 1.5f;

    private static bool isStarted;
    private static float seconds;

    public static event Action? OnLogicInit;

    public static event Action? OnLogicReady;

    public static event Action<string>? OnConfigError;

    public static event Action<string>? OnSessionEvent;

    public static AnzuSettings? Settings { get; private set; }

    public static bool HasConsent { get; private set; }

    /// <summary>
    /// Worked out at each read, so a pause of the application shows at once. Before Start and after
    /// Stop it is Disabled, even if the application is paused.
    /// </summary>
    public static AnzuState State => !isStarted ? AnzuState.Disabled : Runtime.Current.Application.IsPaused ? AnzuState.Paused : AnzuState.Active;

    public static void SetGdprConsent(bool hasConsent) => HasConsent = hasConsent;

    public static void Start(AnzuSettings settings)
    {
        (Settings, isStarted, seconds) = (settings, true, 0);
        // Raised inside Start, so a listener registered afterwards misses it. Without a key Update
        // leaves the clock alone, and no readiness event follows.
        if (settings.AppKey.Length == 0)
            OnConfigError?.Invoke("AppKey is missing");
    }

    public static void Stop() => isStarted = false;

    public static void Update(float frameTime)
    {
        // Settings cannot be null once the state is Active: Start sets it together with isStarted,
        // and Stop does not clear it.
        if (State != AnzuState.Active || Settings!.AppKey.Length == 0)
            return;
        var before = seconds;
        seconds += frameTime;
        // A moment counts only in the frame that crosses it: going from 0.49 to 0.51 raises
        // OnLogicInit, and later frames do not, until Start sets the clock to 0 again.
        if (before < SecondsUntilLogic && seconds >= SecondsUntilLogic)
            OnLogicInit?.Invoke();
        if (before < SecondsUntilReady && seconds >= SecondsUntilReady)
        {
            OnSessionEvent?.Invoke("session_started");
            OnLogicReady?.Invoke();
        }
    }
}

internal sealed class AnzuDriver : Component
{
    protected override void OnFrame(float frameTime) => Anzu.Update(frameTime);
}

/// <summary>A place in the world that shows one advertisement after another.</summary>
internal sealed class AnzuAd : Component
{
    private const float SecondsUntilAnswer = 1;
    private const float SecondsUntilImpression = 1;
    private const float SecondsShown = 6;

    private float seconds;
    private int next;

    public event Action? OnPlaybackInit;

    public event Action? OnPlaybackStarted;

    public event Action? OnPlaybackComplete;

    public event Action? OnChannelEmpty;

    public event Action? OnChannelImpression;

    public required AnzuChannel Channel { get; init; }

    /// <summary>Shows the advertisement, in a square around the parent entity.</summary>
    public required SpriteRenderer Picture { get; init; }

    public bool IsInitialized { get; private set; }

    public int Impressions { get; private set; }

    public int Empties { get; private set; }

    /// <summary>How much of the advertisement is visible, from 0 to 1.</summary>
    public float Viewability => IsInitialized ? 1 : 0;

    /// <summary>Asks for the next advertisement at once.</summary>
    public void Resync() => seconds = 0;

    protected override void OnFrame(float frameTime)
    {
        if (Anzu.State != AnzuState.Active)
            return;
        var before = seconds;
        seconds += frameTime;
        // A round lasts about 7 seconds: picture at 1, impression at 2, end at 7. At most one step
        // runs in a frame. A channel without pictures gets no impression, but its round still ends
        // and the next one asks again.
        if (Passes(SecondsUntilAnswer))
            Begin();
        else if (Viewability > 0 && Passes(SecondsUntilAnswer + SecondsUntilImpression))
            Count();
        else if (Passes(SecondsUntilAnswer + SecondsShown))
            End();

        bool Passes(float moment) => before < moment && seconds >= moment;
    }

    private void Begin()
    {
        if (Channel.Pictures.Count == 0)
        {
            Empties++;
            OnChannelEmpty?.Invoke();
            return;
        }
        // IsInitialized is not set back, so OnPlaybackInit comes with the first picture only.
        if (!IsInitialized)
            OnPlaybackInit?.Invoke();
        IsInitialized = true;
        // The index runs on and the remainder wraps it: three pictures give 0, 1, 2, 0.
        Picture.SetSprite(Channel.Pictures[next++ % Channel.Pictures.Count]);
        // The reciprocal of the sprite's size makes it fill one unit of the parent each way: a
        // size of 4 by 2 gets the scale 0.25 by 0.5.
        if (Picture.Sprite?.Size * SpriteRenderer.UnitSize is { } size)
            Picture.Transform.LocalScale = new Vector3(1 / size.X, 1 / size.Y, 1);
        OnPlaybackStarted?.Invoke();
    }

    private void Count()
    {
        Impressions++;
        OnChannelImpression?.Invoke();
    }

    private void End()
    {
        if (Viewability > 0)
            OnPlaybackComplete?.Invoke();
        seconds = 0;
    }
}
