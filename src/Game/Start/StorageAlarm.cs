using Engine.Storage;
using Game.Play;
using Game.UI.Start;

namespace Game.Start;

/// <summary>
/// Tells the player when the disk does not accept the save: with a message box before he plays, later with a toast now and then, and once more when
/// everything is saved again.
/// </summary>
public sealed class StorageAlarm : SceneObject
{
    private const float SecondsBetweenReminders = 300;

    private StorageTrouble told;
    private Pace reminders;
    private bool isPlaying;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    private static string Folder => Runtime.Current.Options.DataFolder?.Own ?? "";

    /// <summary>
    /// Whether the game may start. It may not if there is a save that cannot be read now: playing on would lose either that save or the new progress.
    /// </summary>
    public async Task<bool> AllowsStart(GameFramework game)
    {
        told = Stored.Trouble;
        reminders.IsDue(SecondsBetweenReminders);
        if (told != StorageTrouble.None)
            await game.Tell(KeyOf(told), Folder);
        return !Stored.IsOutOfReach;
    }

    protected override void Tick(float deltaTime)
    {
        var trouble = Stored.Trouble;
        if (!isPlaying)
        {
            TellBeforePlay(trouble);
            return;
        }
        if (trouble == told && (trouble == StorageTrouble.None || !reminders.IsDue(SecondsBetweenReminders)))
            return;
        told = trouble;
        this.GetUIManager().ShowToast(RowText.GetText(KeyOf(trouble), Folder));
    }

    // After a crash the full disk shows only when the game writes for the first time, and a toast would go by behind the loading picture.
    private void TellBeforePlay(StorageTrouble trouble)
    {
        if (GetFramework().GetCurrentMode() is not PlayMode || Runtime.Current.Scenes.Find<UILoading>() != null)
            return;
        isPlaying = true;
        if (trouble == told)
            return;
        told = trouble;
        reminders.IsDue(SecondsBetweenReminders);
        ((GameFramework)GetFramework()).Tell(KeyOf(trouble), Folder).Forget();
    }

    private static string KeyOf(StorageTrouble trouble) => trouble switch
    {
        StorageTrouble.Full => "Save_Full",
        StorageTrouble.Denied => "Save_Denied",
        _ => "Save_Works",
    };
}
