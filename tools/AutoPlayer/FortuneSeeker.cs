using System.Numerics;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Lobby.Camp.Fortune;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Turns the wheel of fortune, once a day.</summary>
internal sealed class FortuneSeeker(Runtime runtime) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "tries its luck";

    public bool HasWork => DataBase.HasLoaded && UIBubbleFortune.CanRunFortune();

    public Vector2? FindStep()
    {
        var popup = Framework.GetInstance().GetUIManager().GetTopPopup();
        if (popup is UIPopupFortune wheel)
            return HasWork ? views.PlaceOf(wheel.fortuneReady.ok) : views.FindClose(wheel.Entity);
        if (popup != null || !HasWork)
            return null;
        return Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() switch
        {
            PageWorldMap { IsMoving: false } => views.Find("baseCampTab"),
            PageLobbyBaseCamp => views.Find("uiFortune"),
            _ => null,
        };
    }
}
