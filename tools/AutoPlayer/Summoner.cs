using System.Numerics;
using Game.UI.Pages;
using Game.UI.Summons;

namespace AutoPlayer;

/// <summary>Spends tickets and cards on summons, and hurries the show on.</summary>
internal sealed class Summoner(Runtime runtime) : IErrand
{
    private const int Guns = 1;
    private const int Elite = 5;

    private readonly Views views = new(runtime);

    public string Name => "summons";

    public bool HasWork => DataBase.HasLoaded && Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Summon) && (CanPay(Guns) || CanPay(Elite));

    public Vector2? FindStep()
    {
        var manager = Framework.GetInstance().GetUIManager();
        if (manager?.FindObject<UISummonHeroResult>() is { Entity.ActiveInHierarchy: true })
            return new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height * 0.05f);
        if (manager?.GetTopPopup() != null)
            return null;
        return Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() switch
        {
            PageWorldMap { IsMoving: false } when HasWork => views.Find("summonWeapon"),
            PageSummonWeapon when manager?.FindPage<UIPageSummonWeapon>() is { } page => FindOnPage(page),
            _ => null,
        };
    }

    private static DataBase Data => DataBase.Current;

    private Vector2? FindOnPage(UIPageSummonWeapon page) =>
        views.PlaceOf(page.skipButton)
        ?? (CanPay(Elite) ? views.PlaceOf(page.summonButtonSS.button) : null)
        ?? (CanPay(Guns) ? views.PlaceOf(page.summonButton.button) : null)
        ?? views.PlaceOf(page.closeButton);

    private static bool CanPay(int summonId)
    {
        var row = SummonLevelQueries.FindCurrentLevel(Data.Tables, summonId, Data.GetLobby().GetSummon(summonId).GetExp());
        return Data.GetLobby().GetInventory().GetAmount(row.CostItemId) >= row.Cost;
    }
}
