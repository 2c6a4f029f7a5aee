using Game.UI.Items;

namespace Game.UI.Summons;

/// <summary>For whoever has something grand to hand over.</summary>
public sealed class UISummonSSWeaponReward : DropParade;
