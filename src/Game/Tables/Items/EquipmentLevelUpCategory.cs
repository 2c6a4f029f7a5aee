namespace Game.Tables.Items;

/// <summary>The ladder of experience that an item climbs.</summary>
public enum EquipmentLevelUpCategory
{
    None = 0,
    All = 1,
    Weapon = 2,
    Equipment = 3,
}
