using System.Numerics;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Lobby.Camp.Fortune;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Turns the wheel of fortune, once a day.</summary>
internal sealed class FortuneSeeker : Errand
{
    public override string Name => "tries its luck";

    public override bool HasWork => DataBase.HasLoaded && UIBubbleFortune.CanRunFortune();

    public override Vector2? FindStep()
    {
        var popup = Manager.GetTopPopup();
        if (popup is UIPopupFortune wheel)
            return HasWork ? Views.PlaceOf(wheel.fortuneReady.ok) : Views.FindClose(wheel.Entity);
        if (popup != null || !HasWork)
            return null;
        return Page switch
        {
            PageWorldMap { IsMoving: false } => Views.Find("baseCampTab"),
            PageLobbyBaseCamp => Views.Find("uiFortune"),
            _ => null,
        };
    }
}
