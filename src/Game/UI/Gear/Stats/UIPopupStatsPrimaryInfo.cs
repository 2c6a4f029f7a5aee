namespace Game.UI.Gear.Stats;

/// <summary>Explains what the strengths of the selected hero are good for.</summary>
[InLobby]
public sealed class UIPopupStatsPrimaryInfo : UIPopup
{
    public required UIStatsPrimaryBonusDiffInfo prefabDiff;
    public required Entity rootSTR;
    public required Entity rootDEX;
    public required Entity rootINT;
    public required Entity rootVIT;
    public required Entity rootLUC;
    public required Entity root;

    private readonly List<UIStatsPrimaryBonusDiffInfo> rows = [];

    protected override void Init()
    {
        base.Init();
        prefabDiff.Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        foreach (var row in rows)
            row.Close();
        var hero = HeroNewQueries.FindHeroNew(DataBase.Current.Tables, DataBase.Current.SelectedHero);
        var shown = 0;
        Show(StatsPrimaryType.STR, hero.AffinityMultiplierSTR, rootSTR, ref shown);
        Show(StatsPrimaryType.DEX, hero.AffinityMultiplierDEX, rootDEX, ref shown);
        Show(StatsPrimaryType.INT, hero.AffinityMultiplierINT, rootINT, ref shown);
        Show(StatsPrimaryType.VIT, hero.AffinityMultiplierVIT, rootVIT, ref shown);
        Show(StatsPrimaryType.LUC, hero.AffinityMultiplierLUC, rootLUC, ref shown);
    }

    private void Show(StatsPrimaryType type, float affinity, Entity parent, ref int shown)
    {
        var level = HeroStrength.GetPrimaryLevel(DataBase.Current.SelectedHero, type);
        foreach (var secondary in StatsSecondaryQueries.GetSecondaryRows(DataBase.Current.Tables, type))
        {
            if (shown == rows.Count)
                rows.Add(prefabDiff.Entity.Copy().Get<UIStatsPrimaryBonusDiffInfo>()!);
            var row = rows[shown++];
            row.Entity.SetParent(parent);
            row.Open();
            row.SetUp(level, affinity, secondary);
        }
    }
}
