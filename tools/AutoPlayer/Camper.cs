using System.Numerics;
using Engine.UI;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Trains guns and expands the camp whenever the player can pay for it.</summary>
internal sealed class Camper(Runtime runtime) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "sees to the camp";

    public bool HasWork => UIBubbleTraining.CanTrainAny() || UIBubbleBaseCamp.CanRankUp();

    public Vector2? FindStep()
    {
        var manager = Framework.GetInstance().GetUIManager();
        if (manager.GetTopPopup() is UIPopupTraining training && (FindTraining(training) ?? views.FindClose(training.Entity)) is { } step)
            return step;
        if (manager.FindIfThere<UITrainingWeaponResult>() is { Entity.ActiveInHierarchy: true } || manager.FindIfThere<UIOperationRankLevelUp>() is { Entity.ActiveInHierarchy: true })
            return new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height * 0.05f);
        if (manager.GetTopPopup() != null)
            return null;
        return Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() switch
        {
            PageWorldMap { IsMoving: false } when HasWork => views.Find("baseCampTab"),
            PageLobbyBaseCamp => views.Find(UIBubbleTraining.CanTrainAny() ? "uiTraining" : "mapTab"),
            _ => null,
        };
    }

    private Vector2? FindTraining(UIPopupTraining training)
    {
        if (GrownPlayer.FindTraining() is not var (kind, grade) || !UITrainingWeapon.CanTrain(kind, grade) || training.tabs.Find(tab => tab.Category == kind) is not { } tab)
            return null;
        var band = grade == ItemGrade.A ? training.weaponA : grade == ItemGrade.S ? training.weaponS : training.weaponSS;
        return tab.IsOn ? views.PlaceOf(band.levelUpButton.button) : views.PlaceOf(tab.Entity.Get<Toggle>()!);
    }
}
