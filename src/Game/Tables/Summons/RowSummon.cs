namespace Game.Tables.Summons;

/// <summary>Something that a pull of a summon can bring at one of its levels.</summary>
public readonly record struct RowSummon(
    int Id, // summon
    int Level,
    int Chance,
    int DropId,
    int Exp,
    int SummonMin, int SummonMax, // pulls that are given, and pulls that are drawn
    string Name) : ITableRow // text key; "None" stays off the list of chances
{
    public bool IsValid() => Id > 0;
}
