namespace Game.Tables.Ranks;

/// <summary>Something that opens at an operation rank.</summary>
public readonly record struct RowOperationRankUnlock(
    int Level,
    OperationRankUnlock Category,
    int Value, // for WeaponLevel the new limit, for Weapon the item shown
    string Text) : ITableRow // text key; "None" for no line
{
    public bool IsValid() => Level > 0;
}
