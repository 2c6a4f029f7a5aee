namespace Game.UI.Gear.Heroes;

// The layouts hold all texts of these popups. Each has a class of its own, because popups are found by their class.

[InLobby]
public sealed class UIPopupAcquireEquipInfo : UIPopup;

[InLobby]
public sealed class UIPopupAcquireHeroInfo : UIPopup;

[InLobby]
public sealed class UIPopupAcquireRelicInfo : UIPopup;

[InLobby]
public sealed class UIPopupAcquireRuneInfo : UIPopup;

[InLobby]
public sealed class UIPopupAcquireSubWeaponInfo : UIPopup;

/// <summary>Explains what stars do for a hero.</summary>
[InLobby]
public sealed class UIPopupHeroUpgradeInfo : UIPopup;

/// <summary>Explains the ways in which heroes fight.</summary>
[InLobby]
public sealed class UIPopupJobInfo : UIPopup;
