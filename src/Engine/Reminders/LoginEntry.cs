namespace Engine.Reminders;

/// <summary>
/// Has the desktop start the <see cref="ReminderKeeper"/> anew when the player logs in, by a file in his autostart folder. Only Linux needs no more
/// than that; elsewhere reminders end when the player logs out.
/// </summary>
internal static class LoginEntry
{
    public static void Add(string folder, string game)
    {
        if (!OperatingSystem.IsLinux())
            return;
        Try(() =>
        {
            var file = FileFor(folder, game);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            var script = ReminderKeeper.FindScript(folder);
            // If the player has deleted his files, TryExec makes the desktop skip this entry without an error.
            File.WriteAllText(file, $"""
                [Desktop Entry]
                Type=Application
                Name={game}
                TryExec={script.Replace(@"\", @"\\", StringComparison.Ordinal)}
                Exec=/bin/sh {Quote(script)}
                NoDisplay=true

                """);
        });
    }

    public static void Remove(string folder, string game)
    {
        if (OperatingSystem.IsLinux())
            Try(() => File.Delete(FileFor(folder, game)));
    }

    // The autostart file of this profile; each profile has its own.
    private static string FileFor(string folder, string game) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "autostart", $"{game.ToLowerInvariant()}-reminders-{Path.GetFileName(folder)}.desktop");

    // In autostart files a backslash is written twice, and some characters inside quotes need a backslash before them.
    private static string Quote(string word)
    {
        foreach (var sign in (ReadOnlySpan<string>)[@"\", "\"", "`", "$"])
            word = word.Replace(sign, @"\\" + (sign == @"\" ? @"\\" : sign), StringComparison.Ordinal);
        return $"\"{word.Replace("%", "%%", StringComparison.Ordinal)}\"";
    }

    private static void Try(Action change)
    {
        try
        {
            change();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // On a full disk, for example, there is no autostart file; reminders then end when the player logs out.
        }
    }
}
