using System.Text.Json;

namespace Engine.Reminders;

/// <summary>The file by which the game passes its reminders to the <see cref="ReminderKeeper"/>. Without reminders there is no file.</summary>
internal static class ReminderFile
{
    private const string Name = "reminders.json";

    public static void Write(string folder, IReadOnlyCollection<Reminder> reminders)
    {
        var file = Path.Combine(folder, Name);
        try
        {
            if (reminders.Count == 0)
            {
                File.Delete(file);
                return;
            }
            File.WriteAllText(file + ".new", JsonSerializer.Serialize(reminders));
            File.Move(file + ".new", file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The reminders cannot be kept: {error.Message}");
        }
    }

    public static IReadOnlyList<Reminder> Read(string folder)
    {
        try
        {
            var file = Path.Combine(folder, Name);
            return File.Exists(file) ? JsonSerializer.Deserialize<Reminder[]>(File.ReadAllText(file)) ?? [] : [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return [];   // this process has no log, so the fault is ignored
        }
    }
}
