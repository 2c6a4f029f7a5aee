/*
 * Gathers the hero's five equipment slots, so that one call redraws them all and an equip effect
 * reaches the slot of the given category.
 */
namespace Game.UI.Gear.Slots;

/// <summary>The hero's slots for armour and the companion.</summary>
public sealed class UIHeroEquipSlot : UIObject
{
    public required UIEquipItemSlot helmetSlot;
    public required UIEquipItemSlot armorSlot;
    public required UIEquipItemSlot glovesSlot;
    public required UIEquipItemSlot shoesSlot;
    public required UIEquipItemSlot weaponSlot;

    public void SetUp()
    {
        foreach (var slot in Slots)
            slot.SetUp();
    }

    /// <summary>
    /// If no slot has this category, Find returns null and nothing is played.
    /// </summary>
    public void PlayEquipEffect(EquipCategory category) => Array.Find(Slots, slot => slot.slot == category)?.PlayEquipEffect();

    private UIEquipItemSlot[] Slots => [helmetSlot, armorSlot, glovesSlot, shoesSlot, weaponSlot];
}
