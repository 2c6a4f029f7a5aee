namespace Game.UI.Common;

/// <summary>Offers all languages; the toggles do the work.</summary>
public sealed class UIPopupLanguageSetting : UIPopup;
