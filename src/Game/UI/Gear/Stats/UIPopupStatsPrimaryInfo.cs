/*
 * Lists the secondary bonuses that each primary stat gives the selected hero, at the present level
 * and at the next. Each opening builds the rows anew under the root of their stat, using the
 * hero's affinity multiplier for it.
 */
using Game.UI.Widgets;

namespace Game.UI.Gear.Stats;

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

    private Cells<UIStatsPrimaryBonusDiffInfo> Rows => field ??= new(prefabDiff);

    protected override void Init()
    {
        base.Init();
        // The prefab only serves as the model for the rows and must not show up as one itself.
        prefabDiff.Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Rows.Clear();
        var hero = DataBase.Current.Tables.FindHeroNew(DataBase.Current.SelectedHero);
        Show(StatsPrimaryType.STR, hero.AffinityMultiplierSTR, rootSTR);
        Show(StatsPrimaryType.DEX, hero.AffinityMultiplierDEX, rootDEX);
        Show(StatsPrimaryType.INT, hero.AffinityMultiplierINT, rootINT);
        Show(StatsPrimaryType.VIT, hero.AffinityMultiplierVIT, rootVIT);
        Show(StatsPrimaryType.LUC, hero.AffinityMultiplierLUC, rootLUC);
    }

    private void Show(StatsPrimaryType type, float affinity, Entity list)
    {
        // The stored value is one below the level shown: a value of 4 is level 5, so the row
        // compares levels 5 and 6.
        var level = DataBase.Current.GetLobby().GetHeroDatas().GetSelected().GetPrimary(type) + 1;
        foreach (var secondary in StatsSecondaryQueries.GetSecondaryRows(DataBase.Current.Tables, type))
            Rows.Add(list).SetUp(level, affinity, secondary);
    }
}
