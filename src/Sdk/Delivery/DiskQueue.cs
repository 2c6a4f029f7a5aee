using System.Text;
using Engine;

namespace Sdk.Delivery;

/// <summary>
/// What waits for a server, oldest first, at most so much. A file has it too, a line for each entry, and gets each change beside
/// the game: a process that is killed leaves all but its last frame. A disk that refuses costs no more than that.
/// </summary>
/// <param name="cap">The oldest entries go when there are more.</param>
/// <param name="path">Empty to keep nothing on disk.</param>
/// <param name="toLine">Writes an entry, on any thread.</param>
public sealed class DiskQueue<T>(int cap, string path, Func<T, string> toLine)
    where T : class
{
    private const double SecondsAfterRefusal = 30;

    private readonly Lock fileInUse = new();
    private readonly List<T> entries = [];
    private int unwritten;          // so many of the newest are not in the file yet
    private int lines;              // in the file, with those of entries that are gone
    private bool hasOtherLines = true;   // the file holds more than these entries, or nobody knows what
    private int lastTaken;
    private int lastWritten;        // guarded by fileInUse: older changes must not come after newer ones
    private bool isWriting;
    private double nextWriteAt;

    public IReadOnlyList<T> Entries => entries;

    /// <summary>True while the file lacks a change.</summary>
    public bool IsDirty { get; set; }

    /// <summary>Told why the disk refuses.</summary>
    public Action<string>? Refused { get; set; }

    /// <summary>Gives back how many of the oldest had to go.</summary>
    public int Add(T entry)
    {
        entries.Add(entry);
        unwritten++;
        IsDirty = true;
        var surplus = Math.Max(0, entries.Count - cap);
        entries.RemoveRange(0, surplus);
        unwritten = Math.Min(unwritten, entries.Count);
        return surplus;
    }

    /// <summary>Takes away these very entries, not others that are equal.</summary>
    public void Remove(IEnumerable<T> gone)
    {
        var set = new HashSet<T>(gone, ReferenceEqualityComparer.Instance);
        if (entries.RemoveAll(set.Contains) == 0)
            return;
        IsDirty = hasOtherLines = true;
    }

    /// <summary>Lets the file follow, beside the game. It does something only after a change.</summary>
    public void SaveInBackground()
    {
        if (IsDirty && !isWriting && path.Length > 0 && Runtime.Current.Clock.RealTime >= nextWriteAt)
            WriteChanges().Forget();
    }

    /// <summary>Writes the file anew, now: for when there is no other frame.</summary>
    public void Save()
    {
        if (path.Length > 0)
            Finish(Write(TakeChanges(isAddition: false)));
    }

    /// <summary>The lines of such a file; none when there is no file.</summary>
    public static string[] ReadLines(string file) => file.Length > 0 && File.Exists(file) ? File.ReadAllLines(file, Encoding.UTF8) : [];

    private async Task WriteChanges()
    {
        // Lines of entries that went over the cap may stay for a while: they cost less than a new file for each entry.
        var changes = TakeChanges(isAddition: !hasOtherLines && lines + unwritten <= 2 * cap);
        isWriting = true;
        try
        {
            Finish(await Runtime.Current.Background.Run(() => Write(changes)));
        }
        finally
        {
            isWriting = false;
        }
        SaveInBackground();   // what came meanwhile
    }

    private Changes TakeChanges(bool isAddition)
    {
        T[] written = isAddition ? [.. entries.Skip(entries.Count - unwritten)] : [.. entries];
        lines = isAddition ? lines + unwritten : entries.Count;
        unwritten = 0;
        IsDirty = hasOtherLines = false;
        return new Changes(++lastTaken, written, isAddition);
    }

    private void Finish(string? refusal)
    {
        if (refusal == null)
            return;
        IsDirty = hasOtherLines = true;
        nextWriteAt = Runtime.Current.Clock.RealTime + SecondsAfterRefusal;
        Refused?.Invoke(refusal);
    }

    // Gives back why it did not work.
    private string? Write(Changes changes)
    {
        lock (fileInUse)
        {
            if (changes.Number < lastWritten)
                return null;
            lastWritten = changes.Number;
            try
            {
                if (changes.IsAddition)
                    File.AppendAllText(path, ToText(changes.Entries), Encoding.UTF8);
                else if (changes.Entries.Length > 0)
                    Replace(ToText(changes.Entries));
                else
                    File.Delete(path);
                return null;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return error.Message;
            }
        }
    }

    private string ToText(T[] written)
    {
        var text = new StringBuilder(written.Length * 256);
        foreach (var entry in written)
            text.Append(toLine(entry)).Append('\n');
        return text.ToString();
    }

    // At every moment there is a whole file, the old one or the new one.
    private void Replace(string text)
    {
        var next = path + ".tmp";
        using (var file = new FileStream(next, FileMode.Create, FileAccess.Write))
        {
            file.Write(Encoding.UTF8.Preamble);
            file.Write(Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
        }
        File.Move(next, path, overwrite: true);
    }

    private readonly record struct Changes(int Number, T[] Entries, bool IsAddition);
}
