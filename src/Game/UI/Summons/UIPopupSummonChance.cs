using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Summons;

/// <summary>Shows what the gun summon can bring at each of its levels, and the chances.</summary>
[InLobby]
public sealed class UIPopupSummonChance : UIPopup
{
    private const string Unlisted = "None";

    public required UISummonChance prefabChance;
    public required Text txtLevel;
    public required Button btnNext;
    public required Button btnPrev;

    private int summon;
    private int shownLevel;

    private Cells<UISummonChance> Chances => field ??= new(prefabChance);

    protected override void Init()
    {
        base.Init();
        prefabChance.Close();
        btnNext.Clicked += () => SetUp(summon, shownLevel + 1);
        btnPrev.Clicked += () => SetUp(summon, shownLevel - 1);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp(SummonIds.Guns, DataBase.Current.GetLobby().GetSummon(SummonIds.Guns).GetLevel().Level);
    }

    public void SetUp(int summonId, int level)
    {
        (summon, shownLevel) = (summonId, level);
        var tables = DataBase.Current.Tables;
        txtLevel.Content = NumberFormat.FormatLevel(level);
        Chances.Clear();
        var total = SummonQueries.GetTotalChance(tables, summonId, level);
        foreach (var row in SummonQueries.GetSummons(tables, summonId, level))
        {
            if (row.Name == Unlisted)
                continue;
            var line = Chances.Add();
            line.SetUp(row.Name, (float)row.Chance / total);
            line.ShowExample(ItemDropQueries.FindExample(tables, row.DropId));
        }
        btnNext.Entity.SetActive(level < SummonQueries.GetMaxLevel(tables, summonId));
        btnPrev.Entity.SetActive(level > 1);
    }
}
