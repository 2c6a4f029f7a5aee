namespace Game.Tables.Items;

/// <summary>Whether a row always drops or competes with its neighbours.</summary>
public enum DropType
{
    Must = 0,
    Chance = 1,
}

/// <summary>A part of a drop group. Must rows always come; of the Chance rows of one <c>ChanceId</c> at most one does.</summary>
public readonly record struct RowItemDrop(
    int Id, // drop group
    int ChanceId,
    DropType DropType,
    int Chance,
    int ItemId, // 0 on a Chance row: nothing drops
    int AmountMin, int AmountMax, // both included
    int Split, // parts in which the amount falls
    int RewardSplit) : ITableRow
{
    public bool IsValid() => Id > 0;
}
