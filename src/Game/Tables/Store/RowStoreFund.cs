namespace Game.Tables.Store;

/// <summary>The progress that a growth fund pays for. Saves hold these numbers.</summary>
public enum FundCategory
{
    Dungeon = 0,
    SummonWeaponLevel = 1,
    BaseCampLevel = 2,
    RelicCollection = 3,
    Roguelike = 4,
}

/// <summary>The track of a fund reward.</summary>
public enum FundLayer
{
    Free = 0,
    IAP = 1,
}

/// <summary>A reward of a growth fund, reached when the progress is at least <c>Exp</c>.</summary>
public readonly record struct RowStoreFund(
    int Id,
    FundCategory Category,
    string Pid, // "None" for a row of no product
    FundLayer Layer,
    int Step,
    int Exp,
    int ItemId, int Amount,
    int RewardSplit,
    bool IsLast) : ITableRow
{
    public bool IsValid() => Id > 0;
}
