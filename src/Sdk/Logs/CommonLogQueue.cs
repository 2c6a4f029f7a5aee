using Engine;
using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>The logs that the collector has not accepted yet, the oldest first, in memory and on disk.</summary>
public sealed class CommonLogQueue
{
    private readonly DiskQueue<CommonLogEntry> queue;
    private readonly int cap;
    private readonly string path;

    /// <param name="maxSize">the maximum length; beyond it the oldest logs are dropped</param>
    /// <param name="path">the file that keeps the logs after the end of the process; empty for none</param>
    public CommonLogQueue(int maxSize, string path)
    {
        (cap, this.path) = (Math.Max(1, maxSize), path);
        queue = new DiskQueue<CommonLogEntry>(cap, path, entry => JsonText.Write(entry.ToPayload(0)))
        {
            Refused = why => Log.Warning($"{QelCommonLog.Tag} 큐 저장 실패: {why}"),
        };
    }

    public int Count => queue.Entries.Count;

    public bool IsDirty
    {
        get => queue.IsDirty;
        set => queue.IsDirty = value;
    }

    public void Enqueue(CommonLogEntry entry)
    {
        if (queue.Add(entry) is not (> 0 and var lost))
            return;
        QelCommonLogStats.AddOverflowed(lost);
        Log.Warning($"{QelCommonLog.Tag} 큐 상한({cap}) 초과로 오래된 로그 {lost}건 폐기");
    }

    /// <summary>
    /// Returns the oldest logs that pass the filter, without removing them. Logs from before a player had signed in get the given player's id; without an id
    /// they are left out.
    /// </summary>
    public List<CommonLogEntry> Take(int max, string? userId, Predicate<CommonLogEntry> filter)
    {
        var taken = new List<CommonLogEntry>();
        for (var i = 0; i < Count && taken.Count < max; i++)
        {
            var entry = queue.Entries[i];
            if (!filter(entry))
                continue;
            if (string.IsNullOrEmpty(entry.UserId))
            {
                if (string.IsNullOrEmpty(userId))
                    continue;
                entry.UserId = userId;
            }
            taken.Add(entry);
        }
        return taken;
    }

    public void Remove(IEnumerable<CommonLogEntry> entries) => queue.Remove(entries);

    public void SaveInBackground() => queue.SaveInBackground();

    public void Save() => queue.Save();

    public void Load() => LoadFrom(path);

    /// <summary>Adds the logs in a file that another process has left. Lines that cannot be read are skipped.</summary>
    public void LoadFrom(string file)
    {
        var restored = 0;
        try
        {
            foreach (var line in DiskQueue<CommonLogEntry>.ReadLines(file))
            {
                if (Read(line) is not { } entry)
                    continue;
                Enqueue(entry);
                restored++;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{QelCommonLog.Tag} 큐 복원 실패: {error.Message}");
        }
        if (restored > 0)
            Log.Info($"{QelCommonLog.Tag} 미전송 로그 {restored}건 복원");
    }

    public void MigrateFrom(string oldPath)
    {
        if (oldPath.Length == 0 || oldPath == path || !File.Exists(oldPath))
            return;
        LoadFrom(oldPath);
        Save();
        if (queue.IsDirty)
            return;   // the new file could not be written, so the old one must stay
        try
        {
            File.Delete(oldPath);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{QelCommonLog.Tag} 예전 큐 파일 삭제 실패: {error.Message}");
        }
    }

    // Null for a line without a log: an empty one, or one that is incomplete because the process was killed.
    private static CommonLogEntry? Read(string line) =>
        JsonText.ReadObject(line) is { } map && CommonLogEntry.FromPayload(map) is var entry && CommonLogCodes.Has(entry.Code) ? entry : null;
}
