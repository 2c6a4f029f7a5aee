using System.Numerics;
using Game.UI.Pages;
using Game.UI.Summons;

namespace AutoPlayer;

/// <summary>Spends tickets and cards on summons, and skips their animation.</summary>
internal sealed class Summoner(Runtime runtime, bool spendsGems) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "summons";

    public bool HasWork => DataBase.HasLoaded && DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Summon) && (CanSummonGuns || Summons.CanPay(SummonIds.Elite));

    private bool CanSummonGuns => Summons.CanPay(SummonIds.Guns)
        || (spendsGems && DataBase.Current.GetLobby().GetSummon(SummonIds.Guns).GetLevel() is var price && StoreCashItemQueries.CanPayInGems(DataBase.Current.Tables, price.CostItemId, price.Cost));

    public Vector2? FindStep()
    {
        var manager = Framework.GetInstance().GetUIManager();
        if (manager.FindIfThere<UISummonHeroResult>() is { Entity.ActiveInHierarchy: true })
            return new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height * 0.05f);
        if (manager.GetTopPopup() != null)
            return null;
        return Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() switch
        {
            PageWorldMap { IsMoving: false } when HasWork => views.Find("summonWeapon"),
            PageSummonWeapon when manager.FindIfThere<UIPageSummonWeapon>() is { } page => FindOnPage(page),
            _ => null,
        };
    }

    private Vector2? FindOnPage(UIPageSummonWeapon page) =>
        views.PlaceOf(page.skipButton)
        ?? (Summons.CanPay(SummonIds.Elite) ? views.PlaceOf(page.summonButtonSS.button) : null)
        ?? (CanSummonGuns ? views.PlaceOf(page.summonButton.button) : null)
        ?? views.PlaceOf(page.closeButton);
}
