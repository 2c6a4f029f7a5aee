using Engine.UI;
using Game.Play;

namespace Game.UI.Settings;

/// <summary>The choice of languages. Each toggle changes the language by itself.</summary>
[InLobby]
public sealed class UIPopupLanguageSetting : UIPopup
{
    private Language before;

    protected override void OnOpen()
    {
        base.OnOpen();
        before = RowText.GetLanguage();
        // The focus starts on the present language, so that pressing a key too often does not change it.
        var chosen = Entity.GetAllInChildren<UIToggleLanguage>().Find(one => one.language == before);
        Runtime.Current.Interface.Focus.Set(chosen?.toggle.Entity.Get<Element>());
    }

    // Labels change by themselves, but texts that were put together have to be written again.
    protected override void OnClose()
    {
        var hasChanged = IsOpen() && before != RowText.GetLanguage();
        base.OnClose();
        if (!hasChanged || this.GetMode<LobbyMode>() is not { } lobby)
            return;
        lobby.WorldMap?.SetUp();
        lobby.RefreshPurchases();
    }
}
