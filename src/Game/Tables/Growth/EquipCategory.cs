namespace Game.Tables.Growth;

/// <summary>The slot for a piece of equipment.</summary>
public enum EquipCategory
{
    None = 0,
    Helmet = 1,
    Armor = 2,
    Gloves = 3,
    Shoes = 4,
    MovingWeapon = 5,
}
