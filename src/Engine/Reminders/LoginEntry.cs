namespace Engine.Reminders;

/// <summary>
/// Has the desktop start the <see cref="ReminderKeeper"/> anew when the player logs in, by a file in his autostart folder. Only Linux needs no more
/// than that; elsewhere reminders end when the player logs out.
/// </summary>
internal static class LoginEntry
{
    public static void Add(string folder)
    {
        if (!OperatingSystem.IsLinux() || ReminderList.FindProgram() is not [var program, ..] command)
            return;
        Try(() =>
        {
            var file = FileFor(folder);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // Without the program, which the player may have moved or removed, TryExec makes the desktop pass over the entry in silence.
            File.WriteAllText(file, $"""
                [Desktop Entry]
                Type=Application
                Name=Kova
                TryExec={program.Replace(@"\", @"\\", StringComparison.Ordinal)}
                Exec={string.Join(' ', command.Append(ReminderKeeper.Argument).Append(folder).Select(Quote))}
                NoDisplay=true

                """);
        });
    }

    public static void Remove(string folder)
    {
        if (OperatingSystem.IsLinux())
            Try(() => File.Delete(FileFor(folder)));
    }

    // Each profile has its own.
    private static string FileFor(string folder) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), "autostart", $"kova-reminders-{Path.GetFileName(folder)}.desktop");

    // In such files a backslash is written twice, and quotes want one before some signs.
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
            // Reminders then end when the player logs out.
        }
    }
}
