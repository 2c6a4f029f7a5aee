namespace Game.Tables.Items;

public enum ItemType
{
    None = 0,
    MovingWeapon = 1,
    FixedWeapon = 2,
    ThrowWeapon = 3,
    Currency = 4,
    Ammo = 5,
    Health = 6,
    Potion = 7,
    Hero = 8,
    Equipment = 9,
    Relic = 10,
    ActionPoint = 11,
    Exp = 12,
    BattlePass = 13,
    Rune = 14,
    Essence = 15,
}
