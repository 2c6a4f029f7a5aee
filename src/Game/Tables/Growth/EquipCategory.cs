namespace Game.Tables.Growth;

/// <summary>The slot that a piece of equipment fits into.</summary>
public enum EquipCategory
{
    None = 0,
    Helmet = 1,
    Armor = 2,
    Gloves = 3,
    Shoes = 4,
    MovingWeapon = 5,
}
