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
    }

    // Fixed labels change their language by themselves, but texts that the code has composed must be written again.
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
