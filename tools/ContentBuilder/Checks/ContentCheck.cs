using ContentBuilder.Checks.Rooms;

namespace ContentBuilder.Checks;

/// <summary>Checks the content against what the game's queries and views rely on. The rules are in one class for each subject.</summary>
internal sealed class ContentCheck(ContentTables tables, ContentKeys keys, Faults faults)
{
    public void Run()
    {
        ItemRules.Check(this);
        DungeonRules.Check(this);
        RoomRules.Check(this);
        FighterRules.Check(this);
        GrowthRules.Check(this);
        QuestRules.Check(this);
        RankRules.Check(this);
        StoreRules.Check(this);
        SummonRules.Check(this);
    }

    /// <summary>All rows of a type. In every table, a row that the game would treat as empty is a fault.</summary>
    public Rows<TRow> Rows<TRow>()
        where TRow : struct, ITableRow =>
        new Rows<TRow>(tables.Get<TRow>(), keys, faults).Each(row => row.IsValid(), "the key is missing, so the game takes the row for an empty one");
}
