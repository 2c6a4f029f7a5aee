using Game.Summons;
using Game.UI.Common;
using Game.UI.Summons;

namespace Game.UI.Pages;

/// <summary>The gun summon.</summary>
public sealed class PageSummonWeapon : PageSummon
{
    private const int Lesson = 1103;

    public override int SummonId => 1;

    public UIPageSummonWeapon? View => this.GetUIManager()?.FindPage<UIPageSummonWeapon>();

    protected override string SceneKey => SummonScene.Weapons;

    protected override UIPageSummon? Page => View;

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        if (CanPay())
            this.TeachOnce(Lesson);
    }

    private bool CanPay()
    {
        var lobby = DataBase.Current.GetLobby();
        var row = SummonLevelQueries.FindCurrentLevel(DataBase.Current.Tables, SummonId, lobby.GetSummon(SummonId).GetExp());
        return lobby.GetInventory().GetAmount(row.CostItemId) >= row.Cost;
    }
}
