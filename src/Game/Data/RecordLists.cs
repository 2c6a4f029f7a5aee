namespace Game.Data;

internal static class RecordLists
{
    /// <summary>The first record that is wanted. It is made and added to the list when there is none yet.</summary>
    public static TRecord FindOrAdd<TRecord>(this List<TRecord> records, Predicate<TRecord> isWanted, Func<TRecord> make)
        where TRecord : class
    {
        var record = records.Find(isWanted);
        if (record == null)
            records.Add(record = make());
        return record;
    }
}
