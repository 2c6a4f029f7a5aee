using System.Text;
using Engine;
using Engine.Storage;

namespace Sdk.Delivery;

/// <summary>
/// A queue of entries that wait to be sent to a server, with the oldest first and a limited length. A copy is kept in a file, with a line for each entry, so
/// that entries survive the end of the program. The file is written in the background: if the process is killed, only the last frame is lost. If the disk
/// fails, the queue still works in memory.
/// </summary>
/// <param name="cap">the maximum length; beyond it the oldest entries are dropped</param>
/// <param name="path">the file; empty to keep nothing on disk</param>
/// <param name="toLine">converts an entry to a line; called on any thread</param>
public sealed class DiskQueue<T>(int cap, string path, Func<T, string> toLine)
    where T : class
{
    private const double SecondsAfterRefusal = 30;

    private readonly Lock fileInUse = new();
    private readonly List<T> entries = [];
    private int unwritten;          // the number of new entries that are not in the file yet
    private int lines;              // the number of lines in the file, including those of removed entries
    private bool hasOtherLines = true;   // whether the file may contain lines that do not belong to the current entries
    private int lastTaken;
    private int lastWritten;        // guarded by fileInUse, so that older changes are never written after newer ones
    private bool isWriting;
    private double nextWriteAt;

    public IReadOnlyList<T> Entries => entries;

    /// <summary>Whether there are changes that are not in the file yet.</summary>
    public bool IsDirty { get; set; }

    /// <summary>Called with the reason when the file cannot be written.</summary>
    public Action<string>? Refused { get; set; }

    /// <summary>Adds an entry and returns how many of the oldest were dropped.</summary>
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

    /// <summary>Removes exactly these objects, not others with equal content.</summary>
    public void Remove(IEnumerable<T> gone)
    {
        var set = new HashSet<T>(gone, ReferenceEqualityComparer.Instance);
        if (entries.RemoveAll(set.Contains) == 0)
            return;
        IsDirty = hasOtherLines = true;
    }

    public void SaveInBackground()
    {
        if (IsDirty && !isWriting && path.Length > 0 && Runtime.Current.Clock.RealTime >= nextWriteAt)
            WriteChanges().Forget();
    }

    /// <summary>Writes the whole file at once. Used when the program ends, because no further frame may follow.</summary>
    public void Save()
    {
        if (path.Length > 0)
            Finish(Write(TakeChanges(isAddition: false)));
    }

    public static string[] ReadLines(string file) => file.Length > 0 && File.Exists(file) ? File.ReadAllLines(file, Encoding.UTF8) : [];

    private async Task WriteChanges()
    {
        // New entries are only appended to the file, so lines of dropped ones stay in it for a while. Rewriting it for each new entry would take longer.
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
        SaveInBackground();   // writes the changes that were made while the file was being written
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

    // Returns the reason when writing fails, else null.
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
                    WholeFile.Write(path, file => file.Write([.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(ToText(changes.Entries))]));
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

    private readonly record struct Changes(int Number, T[] Entries, bool IsAddition);
}
