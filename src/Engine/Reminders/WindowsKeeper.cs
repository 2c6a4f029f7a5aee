using System.Diagnostics;

namespace Engine.Reminders;

/// <summary>
/// Does the work of the <see cref="ReminderKeeper"/> on Windows, where a running program can be neither replaced nor removed. So PowerShell
/// keeps the reminders; it can also show notifications.
/// </summary>
internal static class WindowsKeeper
{
    private const string Script = """
        $ErrorActionPreference = 'Stop'
        $null = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $null = [Windows.UI.Notifications.ToastNotification, Windows.UI.Notifications, ContentType = WindowsRuntime]
        function Show($title, $text) {
            $toast = [Windows.UI.Notifications.ToastNotificationManager]::GetTemplateContent('ToastText02')
            $lines = $toast.GetElementsByTagName('text')
            $null = $lines.Item(0).AppendChild($toast.CreateTextNode($title))
            $null = $lines.Item(1).AppendChild($toast.CreateTextNode($text))
            $sender = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe'
            [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier($sender).Show([Windows.UI.Notifications.ToastNotification]::new($toast))
        }
        $file = Join-Path $env:REMINDERS 'reminders.txt'
        $alone = [IO.File]::Open((Join-Path $env:REMINDERS 'reminders.lock'), 'OpenOrCreate', 'Write', 'None')
        $last = [DateTimeOffset]::UtcNow.ToUnixTimeSeconds()
        do {
            $now = [DateTimeOffset]::UtcNow.ToUnixTimeSeconds()
            $pause = 0
            foreach ($line in [IO.File]::ReadAllLines($file)) {
                if (-not $line) { break }
                $due, $title, $text = $line.Split("`t")
                if ([long]$due -gt $now) { if (-not $pause) { $pause = [Math]::Min(60, [long]$due - $now) } }
                elseif ([long]$due -gt $last) { Show $title $text }
            }
            $last = $now
            Start-Sleep -Seconds $pause
        } while ($pause)
        """;

    public static ProcessStartInfo Describe(string folder)
    {
        // Windows cannot remove a folder in which a program runs, so this one runs in a folder of the system.
        // The full path keeps it from starting a program of this name that somebody has put into the current folder.
        var shell = Path.Combine(Environment.SystemDirectory, "WindowsPowerShell", "v1.0", "powershell.exe");
        var start = new ProcessStartInfo(shell, ["-NoProfile", "-NonInteractive", "-Command", Script])
        {
            WorkingDirectory = Environment.SystemDirectory,
            CreateNoWindow = true,
        };
        start.Environment["REMINDERS"] = folder;
        return start;
    }
}
