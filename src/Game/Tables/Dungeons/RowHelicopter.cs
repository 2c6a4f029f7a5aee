namespace Game.Tables.Dungeons;

/// <summary>The helicopter of a dungeon, or with <see cref="RowDungeon.Any"/> that of all other dungeons.</summary>
public readonly record struct RowHelicopter(
    int Id,
    int AttackPower, int HeadShot, int Accuracy, int MoveSpeed,
    int MovingWeapon, int FixedWeapon) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class HelicopterQueries
{
    private static readonly RowKey<RowHelicopter, int> byId = new(row => row.Id);

    public static RowHelicopter FindHelicopter(this ITableStore store, int helicopterId) => store.FindRow(byId, helicopterId);
}
