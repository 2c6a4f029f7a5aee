#pragma warning disable RS0030 // this process has no frame loop and no game clock
using System.Runtime.InteropServices;

namespace Engine.Reminders;

/// <summary>
/// A small process that stays when the game is closed, shows its reminders, and ends after the last one. No operating system does this for
/// programs that are not installed.
/// </summary>
public static class ReminderKeeper
{
    /// <summary>The program shows reminders instead of the game when it is started with this argument and a folder.</summary>
    public const string Argument = "--remind";

    private static readonly TimeSpan longestSleep = TimeSpan.FromMinutes(1);   // the machine may sleep, or the player return

    public static async Task Keep(string folder)
    {
        // Goes on when the terminal in which the game was started is closed.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, context => context.Cancel = true);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, context => context.Cancel = true);
        using var isAlone = TryLock(Path.Combine(folder, "reminders.lock"));
        if (isAlone == null)
            return;
        for (var last = DateTime.UtcNow; ;)
        {
            var now = DateTime.UtcNow;
            var reminders = ReminderFile.Read(folder);
            foreach (var reminder in reminders.Where(one => one.DueUtc > last && one.DueUtc <= now))
                await SystemNotifications.Show(reminder.Title, reminder.Text);
            last = now;
            var waiting = reminders.Where(one => one.DueUtc > now).ToList();
            if (waiting.Count == 0)
                return;
            var sleep = waiting.Min(one => one.DueUtc) - now;
            await Task.Delay(sleep < longestSleep ? sleep : longestSleep);
        }
    }

    private static FileStream? TryLock(string file)
    {
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;   // another process already shows them
        }
    }
}
