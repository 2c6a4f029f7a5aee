using Engine.UI;

namespace Game.UI.Lobby.Shortcuts;

/// <summary>The plus sign beside a currency. It shows the player where to get more of it.</summary>
public sealed class UIButtonShotCut : UIObject
{
    public required Button button;

    protected override void Init() => button.Clicked += OnClick;

    public void OnClick() => this.GetUIManager().FindPopup<UIPopupShotCut>()?.Open();
}
