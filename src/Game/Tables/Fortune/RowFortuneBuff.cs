namespace Game.Tables.Fortune;

/// <summary>What a buff of the fortune wheel improves.</summary>
public enum FortuneActionType
{
    DamagePoint = 0,
    DamageArea = 1,
    DamageBow = 2,
    DamageEtc = 3,
    DamageNormalMonster = 4,
    DamageEliteMonster = 5,
    DamageBossMonster = 6,
    IncreaseTime = 7,
    IncreaseGold = 8,
    MaxHealth = 9,
    MoveSpeed = 10,
    ShopDiscount = 11,
}

/// <summary>A buff that the fortune wheel gives until the next spin.</summary>
public readonly record struct RowFortuneBuff(
    int Id,
    FortuneActionType ActionType,
    AbilityBonusType BonusType,
    float Value,
    string Desc) : ITableRow // key of a text
{
    public bool IsValid() => Id > 0;
}

public static class FortuneBuffQueries
{
    private static readonly RowKey<RowFortuneBuff, int> byId = new(row => row.Id);

    public static RowFortuneBuff FindFortuneBuff(this ITableStore store, int id) => store.FindRow(byId, id);

    /// <summary>Finds the stat that buffs of this kind improve; false if they do something else.</summary>
    public static bool TryGetSecondaryType(FortuneActionType actionType, out StatsSecondaryType secondaryType)
    {
        secondaryType = actionType switch
        {
            FortuneActionType.DamagePoint => StatsSecondaryType.DamagePoint,
            FortuneActionType.DamageArea => StatsSecondaryType.DamageArea,
            FortuneActionType.DamageBow => StatsSecondaryType.DamageBow,
            FortuneActionType.DamageEtc => StatsSecondaryType.DamageEtc,
            FortuneActionType.MaxHealth => StatsSecondaryType.Health,
            FortuneActionType.MoveSpeed => StatsSecondaryType.MoveSpeed,
            _ => StatsSecondaryType.None,
        };
        return secondaryType != StatsSecondaryType.None;
    }
}
