/*
 * Opens the training popup on a tap, and shows or hides the level-up mark at each periodic Check
 * of the base class.
 */
using Engine.UI;
using Game.UI.Lobby.Camp.Training;

namespace Game.UI.Lobby.Camp.Bubbles;

public sealed class UIBubbleTraining : UIBubble
{
    public required Button button;
    public required Entity levelUp;

    protected override void Init() => button.Clicked += () => this.GetUIManager().FindPopup<UIPopupTraining>()?.Open();

    public static bool CanTrainAny() => CampTasks.CanTrainAny();

    protected override void Check() => levelUp.SetActive(CanTrainAny());
}
