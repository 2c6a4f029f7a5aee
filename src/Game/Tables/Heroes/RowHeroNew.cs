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

/// <summary>A hero: looks, primary stats, and what owning the hero adds for all heroes. The item of the hero has the same id.</summary>
public readonly record struct RowHeroNew(
    int Id,
    int Order, // the place in lists: lower numbers come first
    string Path, // key of a template
    string Illust,
    HeroJob Job,
    ItemGrade Grade,
    StatsPrimaryType Prime,
    int BaseSTR, int BaseDEX, int BaseINT, int BaseVIT, int BaseLUC,
    int RecommendSTR, int RecommendDEX, int RecommendINT, int RecommendVIT, int RecommendLUC,
    float AffinityMultiplierSTR, float AffinityMultiplierDEX, float AffinityMultiplierINT, float AffinityMultiplierVIT, float AffinityMultiplierLUC,
    int MedalSilverSell, int MedalGoldSell,
    bool AbleBuy,
    int CashCost, // below 1 the hero is sold for real money, as the product in the next column
    string PidCost,
    float TotalDamageUp, float TotalHealthUp,
    float TotalDamageUpPerStar, float TotalHealthUpPerStar) : ITableRow
{
    public bool IsValid() => Id > 0;

    public float GetTotalDamageUp(int star) => TotalDamageUp + (TotalDamageUpPerStar * star);

    public float GetTotalHealthUp(int star) => TotalHealthUp + (TotalHealthUpPerStar * star);

    /// <summary>
    /// Spends points one by one, each on the stat that is furthest below its share of the recommended profile. The references
    /// hold the points of each stat.
    /// </summary>
    public void AutoAssignPrimaryPoints(int points, ref int str, ref int dex, ref int @int, ref int vit, ref int luc)
    {
        ReadOnlySpan<int> needs =
        [
            Math.Max(0, RecommendSTR - BaseSTR), Math.Max(0, RecommendDEX - BaseDEX), Math.Max(0, RecommendINT - BaseINT),
            Math.Max(0, RecommendVIT - BaseVIT), Math.Max(0, RecommendLUC - BaseLUC),
        ];
        var needTotal = 0;
        foreach (var need in needs)
            needTotal += need;
        if (needTotal <= 0)
            return;

        Span<int> given = [str, dex, @int, vit, luc];
        for (; points > 0; points--)
        {
            var givenTotal = 0;
            foreach (var value in given)
                givenTotal += value;
            var search = new StatSearch((givenTotal + 1f) / needTotal);
            for (var i = 0; i < needs.Length; i++)
                ConsiderStat(i, given[i], needs[i], ref search);
            given[search.bestIndex]++;
        }
        (str, dex, @int, vit, luc) = (given[0], given[1], given[2], given[3], given[4]);
    }

    /// <summary>Chooses the stat if it is further below its share than the best one so far.</summary>
    private static void ConsiderStat(int index, int current, int need, ref StatSearch search)
    {
        if (need < 1)
            return;
        var target = search.scale * need;
        var score = target - current;
        var gapRate = score / Math.Max(1, target);
        var isTie = MathF.Abs(score - search.bestScore) < 0.0001f;
        if (score > search.bestScore || (isTie && gapRate > search.bestGapRate))
            (search.bestIndex, search.bestScore, search.bestGapRate) = (index, score, gapRate);
    }

    private struct StatSearch(float scale)
    {
        public readonly float scale = scale;
        public float bestScore = float.NegativeInfinity;
        public float bestGapRate = float.NegativeInfinity;
        public int bestIndex = -1;
    }
}

public static class HeroNewQueries
{
    private static readonly RowKey<RowHeroNew, int> byId = new(row => row.Id);

    public static RowHeroNew FindHeroNew(this ITableStore store, int heroId) => store.FindRow(byId, heroId);

    public static RowHeroNew GetFirstHero(this ITableStore store) => store.GetRows<RowHeroNew>().FirstOrDefault();
}
