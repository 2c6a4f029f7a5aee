/*
 * Keeps the planned reminders in memory and, where there is a data folder, writes the whole list
 * to a file after each change. In a window, a background check decides first whether reminders can
 * be shown, and each change also updates the login entry and may start the keeper process.
 */
using System.Diagnostics;

namespace Engine.Reminders;

/// <summary>The reminders that the player gets while the game is closed. A <see cref="ReminderKeeper"/> shows them.</summary>
public sealed class ReminderList
{
    private readonly RuntimeOptions options;
    private readonly Background background;
    private readonly List<Reminder> planned = [];
    private Process? keeper;

    internal ReminderList(RuntimeOptions options, Background background)
    {
        (this.options, this.background) = (options, background);
        // Without a window the answer is known at once. In a window this stays false until Look
        // has finished, and Plan ignores reminders until then.
        AreShown = options is { RemindsAs: not null, IsWindowed: false };
        if (options is { RemindsAs: { } name, IsWindowed: true })
            Look(name).Forget();
    }

    /// <summary>Whether this system can show notifications.</summary>
    public bool AreShown { get; private set; }

    public IReadOnlyList<Reminder> Planned => planned;

    public void Plan(Reminder reminder)
    {
        if (!AreShown)
            return;
        // A reminder with the same Id is replaced, so the list holds at most one for each Id.
        planned.RemoveAll(one => one.Id == reminder.Id);
        planned.Add(reminder);
        Write();
        // Starts a keeper if there was none or the last one has exited. Write comes first, because
        // the Windows keeper reads the file at its start and ends when nothing in it is still to
        // come.
        if (options.IsWindowed && keeper is not { HasExited: false })
            StartKeeper();
    }

    public void CancelAll()
    {
        planned.Clear();
        Write();
    }

    private async Task Look(string name)
    {
        var icon = Path.Combine(options.ContentFolder, "sprites", "ui", "window-icon.svg");
        AreShown = options.DataFolder is { } folder && await background.Run(() => ReminderKeeper.Prepare(folder.Own, name, icon));
    }

    private void Write()
    {
        if (options.DataFolder is not { } folder)
            return;
        ReminderFile.Write(folder.Own, planned);
        if (options is not { IsWindowed: true, RemindsAs: { } name })
            return;
        if (planned.Count == 0)
            LoginEntry.Remove(folder.Own, name);
        else
            LoginEntry.Add(folder.Own, name);
    }

    private void StartKeeper()
    {
        if (options.DataFolder is not { } folder)
            return;
        // Frees only the handle of the process that has exited.
        keeper?.Dispose();
        keeper = ReminderKeeper.Start(folder.Own);
    }
}
