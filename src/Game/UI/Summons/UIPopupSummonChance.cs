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

    private Action? onNext;
    private Action? onPrev;

    private Cells<UISummonChance> Chances => field ??= new(prefabChance);

    protected override void Init()
    {
        base.Init();
        prefabChance.Close();
        btnNext.Clicked += () => onNext?.Invoke();
        btnPrev.Clicked += () => onPrev?.Invoke();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var exp = DataBase.Current.GetLobby().GetSummon(SummonIds.Guns).GetExp();
        SetUp(SummonIds.Guns, Math.Max(1, DataBase.Current.Tables.FindSummonLevelByExp(SummonIds.Guns, exp).Level));
    }

    public void SetUp(int summonId, int level)
    {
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
        var highest = SummonQueries.GetMaxLevel(tables, summonId);
        btnNext.Entity.SetActive(level < highest);
        btnPrev.Entity.SetActive(level > 1);
        onNext = () => SetUp(summonId, Math.Min(highest, level + 1));
        onPrev = () => SetUp(summonId, Math.Max(1, level - 1));
    }
}
