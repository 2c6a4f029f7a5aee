using System.Numerics;
using Engine.UI;
using Game.UI.Lobby.Camp.Bubbles;
using Game.UI.Lobby.Camp.Ranks;
using Game.UI.Lobby.Camp.Training;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Trains the guns and lets the camp grow, whenever there is enough for it.</summary>
internal sealed class Camper(Runtime runtime) : IErrand
{
    private static readonly WeaponSubCategory[] kinds = [WeaponSubCategory.Point, WeaponSubCategory.Area, WeaponSubCategory.Bow, WeaponSubCategory.Etc];

    private readonly Views views = new(runtime);

    public string Name => "sees to the camp";

    public bool HasWork => UIBubbleTraining.CanTrainAny() || UIBubbleBaseCamp.CanRankUp();

    public Vector2? FindStep()
    {
        var manager = Framework.GetInstance().GetUIManager();
        if (manager.FindIfThere<UITrainingWeaponResult>() is { Entity.ActiveInHierarchy: true } || manager.FindIfThere<UIOperationRankLevelUp>() is { Entity.ActiveInHierarchy: true })
            return new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height * 0.1f);
        if (manager.GetTopPopup() is UIPopupTraining training)
            return FindTraining(training) ?? views.FindClose(training.Entity);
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
        var tab = training.tabs.Find(tab => tab.IsOn);
        if (tab != null && UIPopupTraining.CanTrain(tab.Category))
        {
            foreach (var (band, grade) in (ReadOnlySpan<(UITrainingWeapon, ItemGrade)>)[(training.weaponSS, ItemGrade.SS), (training.weaponS, ItemGrade.S), (training.weaponA, ItemGrade.A)])
            {
                if (UITrainingWeapon.CanTrain(tab.Category, grade))
                    return views.PlaceOf(band.levelUpButton.button);
            }
        }
        foreach (var kind in kinds)
        {
            if (UIPopupTraining.CanTrain(kind) && training.tabs.Find(other => other.Category == kind) is { } other)
                return views.PlaceOf(other.Entity.Get<Toggle>()!);
        }
        return null;
    }
}
