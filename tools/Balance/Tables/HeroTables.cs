using static Game.Tables.Stats.StatsPrimaryType;

namespace Balance.Tables;

internal static class HeroTables
{
    /// <summary>The talents that every hero has from the start, because without them the game feels too slow.</summary>
    private static readonly (StatsSecondaryType Stat, float Value)[] birthright =
    [
        (StatsSecondaryType.MoveSpeed, 0.9f),
        (StatsSecondaryType.DashSpeed, 3),
        (StatsSecondaryType.DashDistance, 0.5f),
    ];

    private static readonly int[] feverStars = [1, 3, 5];

    public static IEnumerable<RowHeroNew> Heroes() => Hero.All.Select(hero =>
    {
        var points = (StatsPrimaryType stat) => stat == hero.Prime ? hero.Grade.Pick(4, 6, 8, 10, 12) : 2;
        var wish = (StatsPrimaryType stat) => points(stat) + (stat == hero.Prime ? 9 : stat == (hero.Prime == VIT ? STR : VIT) ? 4 : stat == (hero.Prime == LUC ? DEX : LUC) ? 2 : 0);
        var affinity = (StatsPrimaryType stat) => stat == hero.Prime ? 1.5f : 1;
        return new RowHeroNew
        {
            Id = hero.Id,
            Order = hero.Id,
            Path = $"Hero/{hero.Sprite}",
            Illust = $"hero/{hero.Sprite}",
            Job = hero.Job,
            Grade = hero.Grade,
            Prime = hero.Prime,
            BaseSTR = points(STR),
            BaseDEX = points(DEX),
            BaseINT = points(INT),
            BaseVIT = points(VIT),
            BaseLUC = points(LUC),
            RecommendSTR = wish(STR),
            RecommendDEX = wish(DEX),
            RecommendINT = wish(INT),
            RecommendVIT = wish(VIT),
            RecommendLUC = wish(LUC),
            AffinityMultiplierSTR = affinity(STR),
            AffinityMultiplierDEX = affinity(DEX),
            AffinityMultiplierINT = affinity(INT),
            AffinityMultiplierVIT = affinity(VIT),
            AffinityMultiplierLUC = affinity(LUC),
            MedalSilverSell = 15,
            MedalGoldSell = 1,
            AbleBuy = hero.Gems > 0 || StoreTables.FindPackageOf(hero.Id).Length > 0,
            CashCost = hero.Gems,
            PidCost = StoreTables.FindPackageOf(hero.Id),
            TotalDamageUp = 0.03f,
            TotalHealthUp = 0.02f,
            TotalDamageUpPerStar = 0.02f,
            TotalHealthUpPerStar = 0.01f,
        };
    });

    /// <summary>The first star gives the fever, the third and the fifth make it stronger.</summary>
    public static IEnumerable<RowFeverNew> Fevers() => Hero.All.SelectMany(hero => feverStars.Select((star, i) => new RowFeverNew
    {
        Id = hero.Id,
        Star = star,
        Path = $"Effect/Fever/{hero.Job}",
        Video = $"fever-{SpecialGun.Fever[(int)hero.Job].Id}",
        AttackPower = new[] { 0.3f, 0.5f, 0.8f }[i],
        AttackSpeed = new[] { 0.2f, 0.3f, 0.4f }[i],
        AttackRange = new[] { 0.1f, 0.15f, 0.2f }[i],
        Critical = new[] { 0.1f, 0.2f, 0.3f }[i],
        MoveSpeed = new[] { 0.2f, 0.25f, 0.3f }[i],
        Evade = new[] { 0.5f, 0.75f, 1f }[i],
        FeverWeaponId = SpecialGun.Fever[(int)hero.Job].Id,
        Desc = $"FeverDesc_{star}",
    }));

    /// <summary>The talents of heroes by their stars. The first row of each hero needs no grade. Some stars also give a fever.</summary>
    public static IEnumerable<RowAbility> HeroTalents() => Hero.All.SelectMany(hero => birthright
        .Select(gift => new RowAbility
        {
            Id = hero.Id,
            SecondaryType = gift.Stat,
            BonusType = AbilityBonusType.Flat,
            Value = gift.Value,
            Name = $"Stat_{gift.Stat}",
            Desc = $"Stat_{gift.Stat}",
        })
        .Concat(hero.Talents.Select((talent, i) => Ability(hero.Id, i + 1, talent)))
        .Concat(feverStars.Select(star => new RowAbility
        {
            Id = hero.Id,
            Star = star,
            SecondaryType = StatsSecondaryType.Fever,
            BonusType = AbilityBonusType.Flat,
            Name = $"Ability_Fever_{star}",
            Desc = $"Ability_Fever_{star}",
        })));

    public static IEnumerable<RowAbility> CompanionTalents() => Companion.All.SelectMany(gun => Enumerable.Range(1, 5)
        .Select(star => Ability(gun.Id, star, (StatsSecondaryType.DamageMovingWeapon, 0.05)))
        .Concat(gun.Traits.Select(trait => Ability(gun.Id, 0, trait) with { Grade = gun.Grade })));

    private static RowAbility Ability(int id, int star, Talent talent) => new()
    {
        Id = id,
        Star = star,
        SecondaryType = talent.Stat,
        BonusType = talent.BonusType,
        Value = talent.Value,
        Name = $"Ability_{talent.Stat}",
        Desc = $"Ability_{talent.Stat}",
    };
}
