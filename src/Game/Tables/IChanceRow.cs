namespace Game.Tables;

/// <summary>A row that competes with its neighbours by weight.</summary>
public interface IChanceRow : ITableRow
{
    int Chance { get; }
}

/// <summary>One that brings an item. A draw can leave items out.</summary>
public interface IItemChanceRow : IChanceRow
{
    int ItemId { get; }
}
