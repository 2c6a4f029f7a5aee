#pragma warning disable RS0030 // this process has neither frames nor a clock of the game
using System.Runtime.InteropServices;

namespace Engine.Reminders;

/// <summary>
/// A small process that stays behind when the game is left, shows its reminders, and ends with the last one. No system
/// offers that to a program which is not installed.
/// </summary>
public static class ReminderKeeper
{
    /// <summary>With this and a folder the program is started to keep the reminders in it.</summary>
    public const string Argument = "--remind";

    private static readonly TimeSpan longestSleep = TimeSpan.FromMinutes(1);   // the machine may have slept, or the player have come back

    public static async Task Keep(string folder)
    {
        // The terminal in which the game was started may be closed.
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
            return null;   // another one keeps them
        }
    }
}
