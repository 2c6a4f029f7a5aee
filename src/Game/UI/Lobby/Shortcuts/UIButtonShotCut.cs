using Engine.UI;

namespace Game.UI.Lobby.Shortcuts;

/// <summary>The plus beside a currency, which leads to places where the player can get more of it.</summary>
public sealed class UIButtonShotCut : UIObject
{
    public required Button button;

    protected override void Init() => button.Clicked += OnClick;

    public void OnClick() => this.GetUIManager().FindPopup<UIPopupShotCut>()?.Open();
}
