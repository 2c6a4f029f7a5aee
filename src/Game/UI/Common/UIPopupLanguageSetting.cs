namespace Game.UI.Common;

/// <summary>Offers all languages; the toggles do the work.</summary>
[InLobby]
public sealed class UIPopupLanguageSetting : UIPopup;
