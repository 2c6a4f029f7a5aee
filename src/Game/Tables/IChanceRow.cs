namespace Game.Tables;

/// <summary>A row that can be drawn. Its chance is a weight among the rows that are drawn with it.</summary>
public interface IChanceRow : ITableRow
{
    int Chance { get; }
}

/// <summary>A row that brings an item. A draw can exclude items.</summary>
public interface IItemChanceRow : IChanceRow
{
    int ItemId { get; }
}
