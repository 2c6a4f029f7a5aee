using Game.Places.Summons;
using Game.UI.Common;
using Game.UI.Summons;

namespace Game.UI.Pages;

/// <summary>The gun summon.</summary>
public sealed class PageSummonWeapon : PageSummon
{
    private const int Lesson = 1103;
    private const int Guns = 1;

    public override int SummonId => Guns;

    public UIPageSummonWeapon? View => this.GetUIManager()?.FindPage<UIPageSummonWeapon>();

    protected override string SceneKey => SummonScene.Weapons;

    protected override UIPageSummon? Page => View;

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        if (CanPay())
            this.TeachOnce(Lesson);
    }

    /// <summary>Whether there are tickets for the next summon.</summary>
    public static bool CanPay()
    {
        var lobby = DataBase.Current.GetLobby();
        var row = SummonLevelQueries.FindCurrentLevel(DataBase.Current.Tables, Guns, lobby.GetSummon(Guns).GetExp());
        return lobby.GetInventory().GetAmount(row.CostItemId) >= row.Cost;
    }
}
