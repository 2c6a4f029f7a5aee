using Game.UI.Items;

namespace Game.UI.Summons;

/// <summary>Shows rewards of the highest grade. Unused so far.</summary>
public sealed class UISummonSSWeaponReward : DropParade;
