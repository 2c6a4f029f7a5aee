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
        AreShown = options.HasReminders && !options.IsWindowed;
        if (options is { HasReminders: true, IsWindowed: true })
            Look().Forget();
    }

    /// <summary>Whether this system can show notifications.</summary>
    public bool AreShown { get; private set; }

    public IReadOnlyList<Reminder> Planned => planned;

    public void Plan(Reminder reminder)
    {
        if (!AreShown)
            return;
        planned.RemoveAll(one => one.Id == reminder.Id);
        planned.Add(reminder);
        Write();
        if (options.IsWindowed && keeper is not { HasExited: false })
            StartKeeper();
    }

    public void CancelAll()
    {
        planned.Clear();
        Write();
    }

    private async Task Look() => AreShown = await background.Run(SystemNotifications.AreShown);

    private void Write()
    {
        if (options.DataFolder is { } folder)
            ReminderFile.Write(folder.Own, planned);
    }

    private void StartKeeper()
    {
        if (options.DataFolder is not { } folder || DescribeKeeper(folder.Own) is not { } start)
            return;
        try
        {
            keeper?.Dispose();
            keeper = Process.Start(start);
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Log.Warning($"Nobody keeps the reminders: {error.Message}");
        }
    }

    /// <summary>The command that starts this program, with its arguments; empty when the system does not tell.</summary>
    internal static string[] FindProgram() => Environment.ProcessPath is not { } program ? []
        : Path.GetFileNameWithoutExtension(program) == "dotnet" ? [program, Environment.GetCommandLineArgs()[0]]
        : [program];

    // Describes how to start this program once more, if that is possible. The new process gets no access to the game's terminal, which would otherwise stay
    // open because of it.
    private static ProcessStartInfo? DescribeKeeper(string folder)
    {
        if (OperatingSystem.IsWindows())
            return WindowsKeeper.Describe(folder);
        return FindProgram() is [var program, .. var rest]
            ? new ProcessStartInfo(program, [.. rest, ReminderKeeper.Argument, folder]) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true }
            : null;
    }
}
