namespace Game.Tables.Heroes;

/// <summary>A hero's fever from one of its stars on. The bonuses are fractions and last as long as the fever.</summary>
public readonly record struct RowFeverNew(
    int Id, // hero
    int Star,
    string Path, // template key of the effect
    string Video,
    float AttackPower, float AttackSpeed, float AttackRange, float Critical, float MoveSpeed, float Evade,
    int FeverWeaponId,
    string Desc) : ITableRow // text key
{
    public bool IsValid() => Id >= 1 && Star > 0;
}
