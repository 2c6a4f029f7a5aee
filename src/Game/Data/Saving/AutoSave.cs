using System.Buffers;
using System.Text.Json;

namespace Game.Data.Saving;

/// <summary>
/// Notices what the player changes in the lobby, and saves it within a second. What he has won or paid is saved at once, so that he cannot close the game and
/// try his luck again. (A run is saved at its doors and when a fight is won.)
/// </summary>
internal sealed class AutoSave(DataBase dataBase, CloudCopy cloud) : IDisposable
{
    private const float SecondsBetweenLooks = 0.5f;

    private readonly Utf8JsonWriter writer = new(Stream.Null);
    private ArrayBufferWriter<byte> now = new();
    private ArrayBufferWriter<byte> stored = new();
    private Pace pace;

    /// <summary>Set when the changes of this frame must be saved at once.</summary>
    public bool IsHurried { get; set; }

    /// <returns>whether anything has changed</returns>
    public bool Tick(UserData data)
    {
        if (!IsHurried && !pace.IsDue(SecondsBetweenLooks))
            return false;
        IsHurried = false;
        var hasChanged = HasChanged(data);
        if (hasChanged || cloud.IsOverdue)
            dataBase.SaveProgress();
        return hasChanged;
    }

    public void Dispose() => writer.Dispose();

    // Compares the whole save with its last state. That takes a third of a millisecond for a full save, and no other code has to report what it changes.
    private bool HasChanged(UserData data)
    {
        var (num, updateAt) = (data.num, data.updateAt);
        (data.num, data.updateAt) = (0, 0);   // left out of the comparison, because these two change with each save
        now.ResetWrittenCount();
        writer.Reset(now);
        JsonSerializer.Serialize(writer, data, SaveText.Options);
        (data.num, data.updateAt) = (num, updateAt);
        if (now.WrittenSpan.SequenceEqual(stored.WrittenSpan))
            return false;
        (now, stored) = (stored, now);
        return true;
    }
}
