using Engine;

namespace Sdk.Push;

/// <summary>Whether the player lets the game notify him.</summary>
public enum NotificationPermissionStatus
{
    NotDetermined = 0,
    Granted = 1,
    Denied = 2,
}

/// <summary>Knows whether the player wants to be notified, asks him, and leads him to where he can change that.</summary>
public sealed class AndroidNotificationPermission(INotificationSystem system)
{
    private Action<NotificationPermissionStatus>? settingsCallback;

    public NotificationPermissionStatus GetPermissionStatus() =>
        system.AreEnabled ? NotificationPermissionStatus.Granted
        : system.CanAsk && !system.WantsReason ? NotificationPermissionStatus.NotDetermined
        : NotificationPermissionStatus.Denied;

    /// <summary>Where the system does not let a program ask, the answer is yes, whatever the player has switched off.</summary>
    public void RequestPermission(Action<NotificationPermissionStatus>? callback)
    {
        if (system.AreEnabled || !system.CanAsk)
            callback?.Invoke(NotificationPermissionStatus.Granted);
        else
            Ask(callback).Forget();
    }

    /// <param name="callback">Told the status when the player has come back, or at once when there is nowhere to go. A later call takes the place of one that still waits.</param>
    public void OpenNotificationSettings(Action<NotificationPermissionStatus>? callback)
    {
        settingsCallback = callback;
        Runtime.Current.Application.FocusChanged -= HandleFocusChanged;
        Runtime.Current.Application.FocusChanged += HandleFocusChanged;
        Log.Info("[FCM] Opening notification settings...");
        if (!system.OpenSettings())
            HandleFocusChanged(hasFocus: true);
    }

    /// <summary>Waits no longer for a player who has left.</summary>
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
