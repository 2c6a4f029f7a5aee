using Engine.UI;

namespace Game.UI.Settings;

/// <summary>Shows the language of the game, and opens the choice of languages.</summary>
public sealed class UIButtonLanguage : UIObject
{
    public required Button btn;
    public required UILanguage[] list;

    protected override void Init() => btn.Clicked += OnClick;

    public void SetUp()
    {
        var language = RowText.GetLanguage();
        foreach (var marker in list)
            marker.Entity.SetActive(marker.Language == language);
    }

    public void OnClick() => this.GetUIManager().FindPopup<UIPopupLanguageSetting>()?.Open();
}
