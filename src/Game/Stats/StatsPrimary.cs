namespace Game.Stats;

/// <summary>A hero's five primary stats and all sources of bonuses. The secondary stats are calculated from both.</summary>
public sealed class StatsPrimary : FrameworkObject
{
    private const int SecondaryCount = (int)StatsSecondaryType.CriticalStrike3 + 1;

    private readonly List<IStatsSource> sources = [];
    private readonly int[] amounts = new int[(int)StatsPrimaryType.LUC + 1];
    private readonly float[] affinities = new float[(int)StatsPrimaryType.LUC + 1];

    // The sources never change, so all sums are calculated once: weapons ask for them during fights.
    private readonly (float Flat, float Rate)[] sums = new (float, float)[SecondaryCount];
    private bool hasSums;

    public StatsPrimary() => Clear();

    public readonly record struct Hero(int HeroId, int AddSTR, int AddVIT, int AddDEX, int AddINT, int AddLUC)
    {
        public bool IsValid() => HeroId > 0;
    }

    public void Clear()
    {
        sources.Clear();
        Array.Clear(amounts);
        Array.Fill(affinities, 1);
        hasSums = false;
    }

    public void SetHero(Hero hero)
    {
        var row = Tables.FindHeroNew(hero.HeroId);
        if (!hero.IsValid() || !row.IsValid())
            return;
        Set(StatsPrimaryType.STR, hero.AddSTR, row.AffinityMultiplierSTR);
        Set(StatsPrimaryType.DEX, hero.AddDEX, row.AffinityMultiplierDEX);
        Set(StatsPrimaryType.INT, hero.AddINT, row.AffinityMultiplierINT);
        Set(StatsPrimaryType.VIT, hero.AddVIT, row.AffinityMultiplierVIT);
        Set(StatsPrimaryType.LUC, hero.AddLUC, row.AffinityMultiplierLUC);
    }

    public void AddSource(IStatsSource? source)
    {
        if (source == null || sources.Contains(source))
            return;
        sources.Add(source);
        hasSums = false;
    }

    public int GetAmount(StatsPrimaryType type) => amounts[(int)type];

    public float GetAffinity(StatsPrimaryType type) => affinities[(int)type];

    public float SumFlat(StatsSecondaryType type) => Sum(type).Flat;

    public float SumRate(StatsSecondaryType type) => Sum(type).Rate;

    public float GetSecondary(StatsSecondaryType type, float baseValue)
    {
        var row = Tables.FindStatsSecondary(type);
        var (flat, rate) = Sum(type);
        return row.CalcFinalValue(baseValue, GetAmount(row.PrimaryType), GetAffinity(row.PrimaryType), rate, flat);
    }

    /// <summary>The part of a secondary stat that comes from its primary stat.</summary>
    public float GetPrimaryPart(in RowStatsSecondary row) =>
        row.GetSecondaryValue(GetAmount(row.PrimaryType), GetAffinity(row.PrimaryType));

    private ITableStore Tables => this.GetTableStore();

    private void Set(StatsPrimaryType type, int amount, float affinity) =>
        (amounts[(int)type], affinities[(int)type]) = (amount, affinity);

    private (float Flat, float Rate) Sum(StatsSecondaryType type)
    {
        if (!hasSums)
            SumAll();
        return sums[(int)type];
    }

    private void SumAll()
    {
        for (var i = 0; i < sums.Length; i++)
        {
            sums[i] = default;
            foreach (var source in sources)
                sums[i] = (sums[i].Flat + source.GetFlat((StatsSecondaryType)i), sums[i].Rate + source.GetRate((StatsSecondaryType)i));
        }
        hasSums = true;
    }
}
