namespace Game.Stats;

/// <summary>
/// Says what a bonus brings. Equal numbers of the tables mean different things: 0.2 are 200 points of health, but a fifth of a gun's own critical chance. In
/// these texts equal words mean equal things, wherever they stand.
/// </summary>
public static class BonusText
{
    private static ITableStore Tables => DataBase.Current.Tables;

    public static string Describe(in RowAbility row) => RowText.GetText(row.Name, Write(row.SecondaryType, row.BonusType, row.Value));

    public static string Describe(in RowRelicNew row, int level)
    {
        var value = row.GetLevelValue(level);
        return RowText.GetText(row.Desc, row.ActionType == RelicActionType.HardReward ? Percent(value / 2)   // the prize for hard mode comes twice, and only one of them grows
            : RelicNewQueries.TryGetSecondaryType(row.ActionType, out var type) ? Write(type, row.BonusType, value)
            : Write(row.BonusType, value));
    }

    public static string Describe(in RowFortuneBuff row) => RowText.GetText(row.Desc, FortuneBuffQueries.TryGetSecondaryType(row.ActionType, out var type)
        ? Write(type, row.BonusType, row.Value)
        : Write(row.BonusType, row.Value));

    /// <summary>The main effect of a piece of armour or a companion, while it is worn.</summary>
    public static string Describe(in RowEquipmentNew row)
    {
        var type = row.Category switch
        {
            EquipCategory.MovingWeapon => StatsSecondaryType.Damage,
            EquipCategory.Armor => StatsSecondaryType.Health,
            EquipCategory.Gloves => StatsSecondaryType.CriticalChance,
            EquipCategory.Shoes => StatsSecondaryType.MoveSpeed,
            _ => StatsSecondaryType.ReloadCooldown,
        };
        var key = row.Category == EquipCategory.MovingWeapon ? "Ability_Damage" : Tables.FindItem(row.Id).Desc;
        return RowText.GetText(key, Write(type, AbilityBonusType.Rate, row.MainStat));
    }

    /// <summary>Only the number with its sign and unit, such as "+5%" or "×1.2", for views that show the name of the stat elsewhere.</summary>
    public static string Measure(StatsSecondaryType type, float value)
    {
        var text = RowText.GetText($"Ability_{type}", "{0}" + Write(type, AbilityBonusType.Rate, value)).Split("{0}");
        return (value == 0 ? "" : text[0][^1..]) + text[1];
    }

    /// <summary>What a share of the base damage is worth to this player now; empty for bonuses to other stats.</summary>
    public static string DescribeDamageGain(StatsSecondaryType type, float bonus, bool hasIt)
    {
        var stats = new StatsPlayer();
        stats.Calculate(DataBase.Current.SelectedHero);
        return stats.FindDamageGain(type, bonus, hasIt) is { } gain ? RowText.GetText("Explained_ForYou", Percent(gain)) : "";
    }

    private static string Write(StatsSecondaryType type, AbilityBonusType bonusType, float value) => type switch
    {
        _ when bonusType == AbilityBonusType.Flat => Number(value),
        StatsSecondaryType.FeverDuration => Number(value),
        StatsSecondaryType.Health => Number(MathF.Round(value * StatsPlayer.BasicHealth)),
        StatsSecondaryType.CriticalChance or StatsSecondaryType.HeadShotChance => Number(1 + value),
        StatsSecondaryType.MoveSpeed => Percent(value * ShareOf(type, StatsPlayer.BasicMoveSpeed)),
        StatsSecondaryType.DashSpeed => Percent(value * ShareOf(type, StatsPlayer.BasicDashSpeed)),
        StatsSecondaryType.PerfectReloadCriticalDamage => Percent(value / StatsPlayer.CriticalFactor),
        _ => Percent(value),
    };

    private static string Write(AbilityBonusType bonusType, float value) => bonusType == AbilityBonusType.Flat ? Number(value) : Percent(value);

    // A hero is faster from birth than the basic value, and bonuses do not count for that part.
    private static float ShareOf(StatsSecondaryType type, float basic) =>
        basic / (basic + AbilityQueries.SumStarAbilityBonus(Tables, DataBase.Current.SelectedHero, 0, type, AbilityBonusType.Flat));

    private static string Number(float value) => value.ToString("0.###", NumberFormat.Culture);

    private static string Percent(float share) => NumberFormat.FormatPercent(MathF.Round(share, share < 0.01f ? 4 : 3));
}
