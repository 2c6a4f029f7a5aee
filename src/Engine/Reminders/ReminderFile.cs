using System.Text;
using Engine.Storage;

namespace Engine.Reminders;

/// <summary>
/// The file by which the game passes its reminders to the <see cref="ReminderKeeper"/>: a line for each, with the second of Unix time at which it is
/// due, title and text between tabs.
/// </summary>
internal static class ReminderFile
{
    public const string Name = "reminders.txt";

    private const int Size = 4096;   // the file keeps the place that it once got on the disk, so reminders also fit when the disk is full

    public static void Write(string folder, IEnumerable<Reminder> reminders)
    {
        var lines = string.Concat(reminders.OrderBy(one => one.DueUtc).Select(one => $"{FindSecond(one.DueUtc)}\t{Flatten(one.Title)}\t{Flatten(one.Text)}\n"));
        var bytes = Encoding.UTF8.GetBytes(lines);
        Array.Resize(ref bytes, Math.Max(bytes.Length, Size));
        bytes.AsSpan(Encoding.UTF8.GetByteCount(lines)).Fill((byte)'\n');
        try
        {
            using var file = HeldFile.Open(() => new FileStream(Path.Combine(folder, Name), FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0));
            file.Write(bytes);
            file.SetLength(bytes.Length);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The reminders cannot be kept: {error.Message}");
        }
    }

    private static long FindSecond(DateTime utc) => (long)Math.Ceiling((utc - DateTime.UnixEpoch).TotalSeconds);

    private static string Flatten(string text) => text.Replace('\t', ' ').ReplaceLineEndings(" ");
}
