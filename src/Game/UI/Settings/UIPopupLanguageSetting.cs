namespace Game.UI.Settings;

/// <summary>Offers all languages; the toggles do the work.</summary>
[InLobby]
public sealed class UIPopupLanguageSetting : UIPopup;
