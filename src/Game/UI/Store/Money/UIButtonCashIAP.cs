using Engine.UI;

namespace Game.UI.Store.Money;

/// <summary>The plus beside the player's gems.</summary>
public sealed class UIButtonCashIAP : UIObject
{
    public required Button button;

    protected override void Init() => button.Clicked += () => this.GetUIManager().FindPopup<UIPopupCashIAP>()?.Open();
}
