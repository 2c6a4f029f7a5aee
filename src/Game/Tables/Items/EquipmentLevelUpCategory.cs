namespace Game.Tables.Items;

/// <summary>The kinds of items that gain levels by experience.</summary>
public enum EquipmentLevelUpCategory
{
    None = 0,
    All = 1,
    Weapon = 2,
    Equipment = 3,
}
