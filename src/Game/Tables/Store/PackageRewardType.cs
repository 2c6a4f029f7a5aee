namespace Game.Tables.Store;

/// <summary>Whether a reward is fixed, or chosen by the player among things of one kind and grade.</summary>
public enum PackageRewardType
{
    Fixed = 0,
    SelectMovingWeaponC = 1,
    SelectMovingWeaponB = 2,
    SelectMovingWeaponA = 3,
    SelectMovingWeaponS = 4,
    SelectMovingWeaponSS = 5,
    SelectEquipmentC = 6,
    SelectEquipmentB = 7,
    SelectEquipmentA = 8,
    SelectEquipmentS = 9,
    SelectEquipmentSS = 10,
    SelectHeroC = 11,
    SelectHeroB = 12,
    SelectHeroA = 13,
    SelectHeroS = 14,
    SelectHeroSS = 15,
    SelectRelic = 16,
}
