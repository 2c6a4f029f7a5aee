namespace Game.UI.Gear.Slots;

/// <summary>The hero's slots for runes, one for each piece of armour, with the companion beside them.</summary>
public sealed class UIHeroRuneSlot : UIObject
{
    public required UIEquipItemSlot weaponSlot;
    public required UIRuneItemSlot helmetSlot;
    public required UIRuneItemSlot armorSlot;
    public required UIRuneItemSlot glovesSlot;
    public required UIRuneItemSlot shoesSlot;

    public void SetUp()
    {
        weaponSlot.SetUp();
        foreach (var slot in RuneSlots)
            slot.SetUp();
    }

    public void PlayEquipEffect(EquipCategory category) => Array.Find(RuneSlots, slot => slot.slot == category)?.PlayEquipEffect();

    private UIRuneItemSlot[] RuneSlots => [helmetSlot, armorSlot, glovesSlot, shoesSlot];
}
