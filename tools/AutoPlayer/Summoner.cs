/*
 * Goes from the map to the page of summons and taps there until nothing can be paid, one step for
 * each call of FindStep. A shown result is tapped away first, and any other popup is left to the
 * code that follows in Player.
 */
using System.Numerics;
using Game.UI.Pages;
using Game.UI.Summons;

namespace AutoPlayer;

/// <summary>Spends tickets and cards on summons, and skips their animation.</summary>
internal sealed class Summoner(bool spendsGems) : Errand
{
    public override string Name => "summons";

    public override bool HasWork => DataBase.HasLoaded && Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Summon) && (CanSummonGuns || Summons.CanPay(SummonIds.Elite));

    /// <summary>
    /// Gems count only for guns and only if spendsGems is set; the elite summon has to be payable
    /// without them.
    /// </summary>
    private bool CanSummonGuns => Summons.CanPay(SummonIds.Guns)
        || (spendsGems && Data.GetLobby().GetSummon(SummonIds.Guns).GetLevel() is var price && StoreCashItemQueries.CanPayInGems(Data.Tables, price.CostItemId, price.Cost));

    public override Vector2? FindStep()
    {
        if (IsShown<UISummonHeroResult>())
            return EmptyPlace;
        if (Manager.GetTopPopup() != null)
            return null;
        return Page switch
        {
            PageWorldMap { IsMoving: false } when HasWork => Views.Find("summonWeapon"),
            PageSummonWeapon when Manager.FindIfThere<UIPageSummonWeapon>() is { } page => FindOnPage(page),
            _ => null,
        };
    }

    /// <summary>
    /// The order matters: a running animation is skipped before the next summon, elite comes before
    /// guns, and the page closes last.
    /// </summary>
    private Vector2? FindOnPage(UIPageSummonWeapon page) =>
        Views.PlaceOf(page.skipButton)
        ?? (Summons.CanPay(SummonIds.Elite) ? Views.PlaceOf(page.summonButtonSS.button) : null)
        ?? (CanSummonGuns ? Views.PlaceOf(page.summonButton.button) : null)
        ?? Views.PlaceOf(page.closeButton);
}
