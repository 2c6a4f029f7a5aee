using Engine;

namespace Sdk.Push;

public enum NotificationPermissionStatus
{
    NotDetermined = 0,
    Granted = 1,
    Denied = 2,
}

/// <summary>Knows whether the player allows notifications, asks him, and opens the system's settings for them.</summary>
public sealed class AndroidNotificationPermission(INotificationSystem system)
{
    private Action<NotificationPermissionStatus>? settingsCallback;

    public NotificationPermissionStatus GetPermissionStatus() =>
        system.AreEnabled ? NotificationPermissionStatus.Granted
        : system.CanAsk && !system.WantsReason ? NotificationPermissionStatus.NotDetermined
        : NotificationPermissionStatus.Denied;

    /// <summary>Asks the player. On systems where a program cannot ask, the answer is always yes, whatever the player has switched off.</summary>
    public void RequestPermission(Action<NotificationPermissionStatus>? callback)
    {
        if (system.AreEnabled || !system.CanAsk)
            callback?.Invoke(NotificationPermissionStatus.Granted);
        else
            Ask(callback).Forget();
    }

    /// <param name="callback">gets the status when the player has come back, or at once when there are no settings; replaces that of an
    /// earlier call that still waits</param>
    public void OpenNotificationSettings(Action<NotificationPermissionStatus>? callback)
    {
        settingsCallback = callback;
        Runtime.Current.Application.FocusChanged -= HandleFocusChanged;
        Runtime.Current.Application.FocusChanged += HandleFocusChanged;
        Log.Info("[FCM] Opening notification settings...");
        if (!system.OpenSettings())
            HandleFocusChanged(hasFocus: true);
    }

    /// <summary>Stops waiting for the player to come back from the system's settings.</summary>
    internal void Release() => Runtime.Current.Application.FocusChanged -= HandleFocusChanged;

    private async Task Ask(Action<NotificationPermissionStatus>? callback)
    {
        Log.Info("[FCM] Requesting Android notification permission...");
        callback?.Invoke(await system.Ask() ? NotificationPermissionStatus.Granted : NotificationPermissionStatus.Denied);
    }

    private void HandleFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            return;
        Release();
        var status = GetPermissionStatus();
        Log.Info($"[FCM] Returned from settings, permission: {status}");
        Once.Take(ref settingsCallback)?.Invoke(status);
    }
}
