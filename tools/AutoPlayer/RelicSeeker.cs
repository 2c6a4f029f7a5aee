/*
 * Leads from the map through the base camp to the page of relics, one tap for each call of
 * FindStep, and spins there until HasWork turns false. A turning wheel is handled first, before
 * popups and pages are looked at.
 */
using System.Numerics;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Pages;
using Game.UI.Relics;

namespace AutoPlayer;

/// <summary>Spins the wheel of relics, for keys or for free.</summary>
internal sealed class RelicSeeker : Errand
{
    public override string Name => "seeks relics";

    public override bool HasWork => DataBase.HasLoaded && UIBubbleRelic.CanSummonRelic();

    public override Vector2? FindStep()
    {
        if (Manager.FindIfThere<UIRouletteRelic>() is { Entity.ActiveInHierarchy: true } wheel)
            return Views.PlaceOf(wheel.skipButton) ?? EmptyPlace;
        if (Manager.GetTopPopup() != null)
            return null;
        return Page switch
        {
            PageWorldMap { IsMoving: false } when HasWork => Views.Find("baseCampTab"),
            PageLobbyBaseCamp when HasWork => Views.Find("uiRelic"),
            PageLobbyRelic when Manager.FindIfThere<UIPageLobbyRelic>() is { } page => FindOnPage(page),
            _ => null,
        };
    }

    private Vector2? FindOnPage(UIPageLobbyRelic page)
    {
        // The paid spin goes first; the free one follows when paying is impossible but HasWork
        // still holds, and otherwise the page is closed.
        if (Summons.CanPay(SummonIds.Relics))
            return Views.PlaceOf(page.summonRelic.button);
        return HasWork ? Views.PlaceOf(page.summonFreeRelic.button) : Views.FindClose(page.Entity);
    }
}
