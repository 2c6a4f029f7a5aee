namespace Game.Tables.Heroes;

/// <summary>A hero's way of fighting.</summary>
public enum HeroJob
{
    Assault = 0,
    Scout = 1,
    Operator = 2,
    Defender = 3,
    Sharpshooter = 4,
}

/// <summary>A hero: looks, primary stats and what owning it adds for all heroes. The id is also that of its item.</summary>
public readonly record struct RowHeroNew(
    int Id,
    int Order, // lower comes first
    string Path, // template key
    string Illust,
    HeroJob Job,
    ItemGrade Grade,
    StatsPrimaryType Prime,
    int BaseSTR, int BaseDEX, int BaseINT, int BaseVIT, int BaseLUC,
    int RecommendSTR, int RecommendDEX, int RecommendINT, int RecommendVIT, int RecommendLUC,
    float AffinityMultiplierSTR, float AffinityMultiplierDEX, float AffinityMultiplierINT, float AffinityMultiplierVIT, float AffinityMultiplierLUC,
    int MedalSilverSell, int MedalGoldSell,
    bool AbleBuy,
    int CashCost, // below 1 the hero is sold as the product below
    string PidCost,
    float TotalDamageUp, float TotalHealthUp,
    float TotalDamageUpPerStar, float TotalHealthUpPerStar) : ITableRow
{
    public bool IsValid() => Id > 0;

    public float GetTotalDamageUp(int star) => TotalDamageUp + (TotalDamageUpPerStar * star);

    public float GetTotalHealthUp(int star) => TotalHealthUp + (TotalHealthUpPerStar * star);
}

public static class HeroNewQueries
{
    private static readonly RowKey<RowHeroNew, int> ById = new(row => row.Id);

    public static RowHeroNew FindHeroNew(ITableStore store, int heroId) => store.FindRow(ById, heroId);

    public static RowHeroNew GetFirstHero(ITableStore store) => store.GetRows<RowHeroNew>().FirstOrDefault();
}
