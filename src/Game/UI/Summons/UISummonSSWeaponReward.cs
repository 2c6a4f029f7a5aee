using Game.UI.Items;

namespace Game.UI.Summons;

/// <summary>Shows rewards of the highest grade. The game does not use this view yet.</summary>
public sealed class UISummonSSWeaponReward : DropParade;
