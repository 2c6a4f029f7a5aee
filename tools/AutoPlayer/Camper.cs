using System.Numerics;
using Engine.UI;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Trains guns and expands the camp whenever the player can pay for it.</summary>
internal sealed class Camper : Errand
{
    public override string Name => "sees to the camp";

    public override bool HasWork => UIBubbleTraining.CanTrainAny() || UIBubbleBaseCamp.CanRankUp();

    public override Vector2? FindStep()
    {
        if (Manager.GetTopPopup() is UIPopupTraining training && (FindTraining(training) ?? Views.FindClose(training.Entity)) is { } step)
            return step;
        if (IsShown<UITrainingWeaponResult>() || IsShown<UIOperationRankLevelUp>())
            return EmptyPlace;
        if (Manager.GetTopPopup() != null)
            return null;
        return Page switch
        {
            PageWorldMap { IsMoving: false } when HasWork => Views.Find("baseCampTab"),
            PageLobbyBaseCamp => Views.Find(UIBubbleTraining.CanTrainAny() ? "uiTraining" : "mapTab"),
            _ => null,
        };
    }

    private Vector2? FindTraining(UIPopupTraining training)
    {
        if (GrownPlayer.FindTraining() is not var (kind, grade) || !UITrainingWeapon.CanTrain(kind, grade) || training.tabs.Find(tab => tab.Category == kind) is not { } tab)
            return null;
        var band = grade == ItemGrade.A ? training.weaponA : grade == ItemGrade.S ? training.weaponS : training.weaponSS;
        return tab.IsOn ? Views.PlaceOf(band.levelUpButton.button) : Views.PlaceOf(tab.Entity.Get<Toggle>()!);
    }
}
