using Engine;

namespace Sdk.Push;

/// <summary>
/// A desktop lets every program speak. This one asks the player first, as a phone would: once, with a form of our own. The answer stays
/// on this machine, and there is a page on which he can change it.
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
