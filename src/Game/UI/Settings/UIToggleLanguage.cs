using Engine.UI;

namespace Game.UI.Settings;

public sealed class UIToggleLanguage : UIObject
{
    public required Toggle toggle;
    public Language language;

    protected override void Init()
    {
        toggle.Changed += OnValueChanged;
        toggle.SetSilently(language == RowText.GetLanguage());
    }

    public void OnValueChanged(bool on)
    {
        if (!on)
            return;
        RowText.SetLanguage(language);
        this.GetUIManager().FindIfThere<UIPopupSetting>()?.RefreshLanguage();
    }
}
