using Engine.UI;
using Game.Play;

namespace Game.UI.Settings;

/// <summary>Offers all languages; the toggles do the work.</summary>
[InLobby]
public sealed class UIPopupLanguageSetting : UIPopup
{
    private Language before;

    protected override void OnOpen()
    {
        base.OnOpen();
        before = RowText.GetLanguage();
        // Whoever presses a key too many keeps his language, and can still read how to change it.
        var chosen = Entity.GetAllInChildren<UIToggleLanguage>().Find(one => one.language == before);
        Runtime.Current.Interface.Focus.Set(chosen?.toggle.Entity.Get<Element>());
    }

    // Labels have changed by themselves; sentences that somebody has put together are written anew.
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
