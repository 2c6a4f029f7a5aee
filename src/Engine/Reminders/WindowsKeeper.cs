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
        $file = Join-Path $env:REMINDERS 'reminders.json'
        $alone = [IO.File]::Open((Join-Path $env:REMINDERS 'reminders.lock'), 'OpenOrCreate', 'Write', 'None')
        $last = [DateTime]::UtcNow
        while (Test-Path -LiteralPath $file) {
            $now = [DateTime]::UtcNow
            $next = $null
            $all = Get-Content -LiteralPath $file -Raw -Encoding UTF8 | ConvertFrom-Json
            foreach ($one in $all) {
                $due = ([DateTime]$one.DueUtc).ToUniversalTime()
                if ($due -gt $now) { if (-not $next -or $due -lt $next) { $next = $due } }
                elseif ($due -gt $last) { Show $one.Title $one.Text }
            }
            if (-not $next) { break }
            $last = $now
            Start-Sleep -Milliseconds ([Math]::Max(1, [Math]::Min(60000, ($next - [DateTime]::UtcNow).TotalMilliseconds)))
        }
        """;

    public static ProcessStartInfo Describe(string folder)
    {
        // Windows cannot remove a folder in which a program runs, so this one runs in a folder of the system.
        var start = new ProcessStartInfo("powershell.exe", ["-NoProfile", "-NonInteractive", "-Command", Script])
        {
            WorkingDirectory = Environment.SystemDirectory,
            CreateNoWindow = true,
        };
        start.Environment["REMINDERS"] = folder;
        return start;
    }
}
