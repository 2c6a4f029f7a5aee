using Engine;

namespace Sdk.Push;

/// <summary>
/// The player's permission for notifications. Desktops don't require one, but the game asks once, as on a phone, with a form of its own. The answer is stored
/// on this machine, and the player can change it later on a page like that of the system's settings.
/// </summary>
public sealed class StoredPermission : INotificationSystem
{
    private const string Key = "PostNotifications";
    private const int Yes = 1;
    private const int No = 2;

    public bool CanAsk => true;

    public bool AreEnabled => Stored.GetInt(Key) == Yes;

    public bool WantsReason => Stored.GetInt(Key) == No;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    public async Task<bool> Ask()
    {
        if (!WantsReason)
            Store(await NotificationForm.Ask());
        return AreEnabled;
    }

    public bool OpenSettings()
    {
        var game = Runtime.Current.Application;
        game.SetCovered(true);
        NotificationPage.Show(AreEnabled, areOn =>
        {
            Store(areOn);
            game.SetCovered(false);
        });
        return true;
    }

    private static void Store(bool isAllowed) => Stored.SetInt(Key, isAllowed ? Yes : No);
}
