namespace Game.Tables.Store;

/// <summary>The track of a pass reward; <c>Replace</c> marks the row given for a hero already owned.</summary>
public enum BattlePassLayer
{
    Free = 0,
    IAP = 1,
    Replace = 2,
}

/// <summary>A reward of the pass. The steps are measured by the rows of the free track.</summary>
public readonly record struct RowStoreBattlePass(
    int Id,
    string Pid, // "None" for a row of no product
    BattlePassLayer Layer,
    int Step,
    int Exp, // on free rows, to the next step; 0 on the last
    int ItemId, int Amount,
    int RewardSplit,
    int LimitDay) : ITableRow // length of the season; only the first row counts
{
    public bool IsValid() => Id > 0;
}
