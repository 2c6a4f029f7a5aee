using System.Numerics;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Pages;
using Game.UI.Relics;

namespace AutoPlayer;

/// <summary>Spins the wheel of relics, for keys or for free.</summary>
internal sealed class RelicSeeker(Runtime runtime) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "seeks relics";

    public bool HasWork => DataBase.HasLoaded && UIBubbleRelic.CanSummonRelic();

    public Vector2? FindStep()
    {
        var manager = Framework.GetInstance().GetUIManager();
        if (manager.FindIfThere<UIRouletteRelic>() is { Entity.ActiveInHierarchy: true } wheel)
            return views.PlaceOf(wheel.skipButton) ?? new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height * 0.05f);
        if (manager.GetTopPopup() != null)
            return null;
        return Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() switch
        {
            PageWorldMap { IsMoving: false } when HasWork => views.Find("baseCampTab"),
            PageLobbyBaseCamp when HasWork => views.Find("uiRelic"),
            PageLobbyRelic when manager.FindIfThere<UIPageLobbyRelic>() is { } page => FindOnPage(page),
            _ => null,
        };
    }

    private Vector2? FindOnPage(UIPageLobbyRelic page)
    {
        if (Summons.CanPay(SummonIds.Relics))
            return views.PlaceOf(page.summonRelic.button);
        return HasWork ? views.PlaceOf(page.summonFreeRelic.button) : views.FindClose(page.Entity);
    }
}
