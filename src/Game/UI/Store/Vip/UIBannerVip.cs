using Engine.UI;

namespace Game.UI.Store.Vip;

/// <summary>The banner that leads to the passes.</summary>
public sealed class UIBannerVip : UIObject
{
    public required Button button;

    protected override void Init() => button.Clicked += () => this.GetUIManager().FindPopup<UIPopupVIP>()?.Open();
}
