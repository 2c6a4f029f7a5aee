using Engine.UI;

namespace Game.UI.Settings;

/// <summary>The button in the lobby that opens the settings.</summary>
public sealed class UISideMenuSetting : UIObject
{
    public required Button button;

    protected override void Init() => button.Clicked += () => this.GetUIManager().FindPopup<UIPopupSetting>()?.Open();
}
