#pragma warning disable RS0030 // this process has no frame loop and no game clock
using System.Runtime.InteropServices;

namespace Engine.Reminders;

/// <summary>
/// A small process that stays when the game is closed, shows its reminders, and ends after the last one. No operating system does this for
/// programs that are not installed. It ends with the player's session, too, and is started anew when he logs in: then it first shows what he has missed.
/// </summary>
public static class ReminderKeeper
{
    /// <summary>The program shows reminders instead of the game when it is started with this argument and a folder.</summary>
    public const string Argument = "--remind";

    private const int MostTries = 60;

    private static readonly TimeSpan longestSleep = TimeSpan.FromMinutes(1);   // it looks at least this often, as the computer may have slept or the player come back to the game

    public static async Task Keep(string folder)
    {
        // Keeps this process running when the terminal in which the game was started is closed.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, context => context.Cancel = true);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, context => context.Cancel = true);
        using var mark = TryLock(Path.Combine(folder, "reminders.lock"));
        if (mark == null)
            return;
        var isEntered = false;
        for (var last = ReadTime(mark); ;)
        {
            var now = DateTime.UtcNow;
            var reminders = ReminderFile.Read(folder);
            foreach (var reminder in reminders.Where(one => one.DueUtc > last && one.DueUtc <= now))
            {
                await WaitForDesktop();
                await SystemNotifications.Show(reminder.Title, reminder.Text);
            }
            last = now;
            WriteTime(mark, now);
            var waiting = reminders.Where(one => one.DueUtc > now).ToList();
            if (waiting.Count == 0)
            {
                LoginEntry.Remove(folder);
                return;
            }
            if (!isEntered)
                LoginEntry.Add(folder);
            isEntered = true;
            var sleep = waiting.Min(one => one.DueUtc) - now;
            await Task.Delay(sleep < longestSleep ? sleep : longestSleep);
        }
    }

    // When the player has just logged in, his desktop may still be starting what shows notifications.
    private static async Task WaitForDesktop()
    {
        for (var tries = 0; tries < MostTries && !await SystemNotifications.AreShown(); tries++)
            await Task.Delay(TimeSpan.FromSeconds(1));
    }

    // The locked file holds the time up to which all reminders have been shown.
    private static DateTime ReadTime(FileStream mark)
    {
        var now = DateTime.UtcNow;
        Span<byte> ticks = stackalloc byte[sizeof(long)];
        return mark.ReadAtLeast(ticks, ticks.Length, throwOnEndOfStream: false) == ticks.Length && BitConverter.ToInt64(ticks) is > 0 and var last && last < now.Ticks
            ? new DateTime(last, DateTimeKind.Utc)
            : now;
    }

    private static void WriteTime(FileStream mark, DateTime time)
    {
        mark.Position = 0;
        mark.Write(BitConverter.GetBytes(time.Ticks));
        mark.Flush();
    }

    private static FileStream? TryLock(string file)
    {
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;   // another process already shows the reminders
        }
    }
}
