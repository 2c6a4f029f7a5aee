namespace Game.Tables.Rooms;

/// <summary>One thing that a shop inside a dungeon can offer. Rows of one id compete by weight.</summary>
public readonly record struct RowShop(
    int Id,
    string Name,
    int Chance,
    int ItemId,
    int Amount,
    int BuyPrice) : ITableRow // gold, before discounts
{
    public bool IsValid() => Id > 0;
}
