namespace Game.Tables.Heroes;

/// <summary>The fever of older versions. The table is still loaded, but nothing reads it.</summary>
public readonly record struct RowFever(
    int Id,
    string Path, string Video,
    int FeverLife, int FeverMax, int FeverReduce,
    int AttackPower, int AttackSpeed, int AttackRange, int HeadShot, int MoveSpeed, int Evade,
    bool NotReload,
    int FeverWeaponId,
    bool FeverFixedWeapon) : ITableRow
{
    public bool IsValid() => Id > 0;
}
