namespace Game.UI.Gear.Heroes;

// Their layouts say it all; each has a class of its own because popups are found by it.

/// <summary>Where armour comes from.</summary>
[InLobby]
public sealed class UIPopupAcquireEquipInfo : UIPopup;

/// <summary>Where heroes come from.</summary>
[InLobby]
public sealed class UIPopupAcquireHeroInfo : UIPopup;

/// <summary>Where relics come from.</summary>
[InLobby]
public sealed class UIPopupAcquireRelicInfo : UIPopup;

/// <summary>Where runes come from.</summary>
[InLobby]
public sealed class UIPopupAcquireRuneInfo : UIPopup;

/// <summary>Where companions come from.</summary>
[InLobby]
public sealed class UIPopupAcquireSubWeaponInfo : UIPopup;

/// <summary>What stars do for a hero.</summary>
[InLobby]
public sealed class UIPopupHeroUpgradeInfo : UIPopup;

/// <summary>The ways in which heroes fight.</summary>
[InLobby]
public sealed class UIPopupJobInfo : UIPopup;
