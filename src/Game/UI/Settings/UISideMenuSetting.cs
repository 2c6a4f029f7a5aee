using Engine.UI;

namespace Game.UI.Settings;

public sealed class UISideMenuSetting : UIObject
{
    public required Button button;

    protected override void Init() => button.Clicked += () => this.GetUIManager().FindPopup<UIPopupSetting>()?.Open();
}
