namespace Game.Data.Progress;

/// <summary>When the player signed up and last logged in, and his counters.</summary>
public sealed class RecordData
{
    public long signupAt;   // when the player signed up, in ticks
    public long loginAt;    // ticks; 0 until the first login
    public List<RecordInfoData> records = [];

    public static RecordData Default(DateTime now) => new()
    {
        signupAt = now.Ticks,
        records =
        [
            new() { recordType = RecordType.SelectedHeroId, record = 1 },
            new() { recordType = RecordType.CurrentDungeon, record = 1 },
        ],
    };

    public RecordInfoData? Find(RecordType type)
    {
        foreach (var entry in records)
        {
            if (entry.recordType == type)
                return entry;
        }
        return null;
    }
}

public sealed class RecordInfoData
{
    public RecordType recordType;
    public int record;
}
