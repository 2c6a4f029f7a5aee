using Engine.UI;
using Game.UI.Weapons;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>The bubble above the shed in the camp where the guns are kept.</summary>
public sealed class UIBubbleArmory : UIBubble
{
    public required Button button;

    protected override void Init() => button.Clicked += () => this.GetUIManager().FindPopup<UIPopupArmory>()?.Open();
}
