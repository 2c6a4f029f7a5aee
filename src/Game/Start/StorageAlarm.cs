using Engine.Storage;

namespace Game.Start;

/// <summary>
/// Tells the player when the disk does not accept the save: with a question at the start, later with a toast now and then,
/// and once more when everything is saved again.
/// </summary>
public sealed class StorageAlarm : SceneObject
{
    private const float SecondsBetweenReminders = 300;

    private StorageTrouble told;
    private Pace reminders;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    /// <summary>
    /// Whether the game may start. It may not if there is a save that cannot be read now: playing on would lose either that save or the new progress.
    /// </summary>
    public async Task<bool> AllowsStart(GameFramework game)
    {
        told = Stored.Trouble;
        reminders.IsDue(SecondsBetweenReminders);
        if (told != StorageTrouble.None)
            await game.Tell(KeyOf(told), Runtime.Current.Options.DataFolder?.Own ?? "");
        return !Stored.IsOutOfReach;
    }

    protected override void Tick(float deltaTime)
    {
        var trouble = Stored.Trouble;
        if (trouble == told && (trouble == StorageTrouble.None || !reminders.IsDue(SecondsBetweenReminders)))
            return;
        told = trouble;
        var text = RowText.GetText(KeyOf(trouble)).Replace("{Value}", Runtime.Current.Options.DataFolder?.Own, StringComparison.Ordinal);
        this.GetUIManager().ShowToast(text);
    }

    private static string KeyOf(StorageTrouble trouble) => trouble switch
    {
        StorageTrouble.Full => "Save_Full",
        StorageTrouble.Denied => "Save_Denied",
        _ => "Save_Works",
    };
}
