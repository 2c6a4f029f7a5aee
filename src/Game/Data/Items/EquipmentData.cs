namespace Game.Data.Items;

/// <summary>What is worn: the uid of an inventory entry by slot, and the rune id in each slot. 0 is an empty slot.</summary>
public sealed class EquipmentData
{
    public long Helmet;
    public long Armor;
    public long Gloves;
    public long Shoes;
    public long MovingWeapon;
    public int RuneHelmet;
    public int RuneArmor;
    public int RuneGloves;
    public int RuneShoes;

    public static EquipmentData Default() => new();
}
