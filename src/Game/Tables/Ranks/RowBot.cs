namespace Game.Tables.Ranks;

/// <summary>A rival's part in the ranking race.</summary>
public enum BotType
{
    Rival = 0,
    Chaser = 1,
    Background = 2,
}

/// <summary>A rival of the ranking race: its habits and what its profile shows.</summary>
public readonly record struct RowBot(
    int Id,
    int Group,
    BotType BotType,
    int DailySession,
    int GrowthPower,
    int SleepStartHour, int SleepEndHour,
    int HeroId, int HeroLevel, int HeroStar,
    int MovingWeaponId, int MovingWeaponLevel, int MovingWeaponStar,
    int HelmetId, int HelmetLevel,
    int ArmorId, int ArmorLevel,
    int GlovesId, int GlovesLevel,
    int ShoesId, int ShoesLevel,
    int RelicId1, int RelicLevel1,
    int RelicId2, int RelicLevel2,
    int RelicId3, int RelicLevel3,
    int RelicId4, int RelicLevel4,
    int RelicId5, int RelicLevel5) : ITableRow
{
    public bool IsValid() => Id > 0;
}
