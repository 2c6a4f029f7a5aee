/*
 * SetUp remembers the rune and shows each target slot with the rune it holds now. A tap on a slot
 * sets the remembered rune there, replacing the choice view with a call to the listeners.
 */
namespace Game.UI.Gear.Slots;

/// <summary>Asks into which piece of armour a rune goes.</summary>
public sealed class UIRuneSelectMode : UISlotSelectMode
{
    public UIRuneTargetSlot[] slots = [];

    private int rune;

    public event Action<EquipCategory>? onSelect;

    protected override void Init()
    {
        foreach (var slot in slots)
            slot.onSelect += OnSelectSlot;
    }

    public void SetUp(int runeId)
    {
        rune = runeId;
        chosen.SetUp(runeId, 1);
        foreach (var slot in slots)
        {
            slot.Open();
            slot.SetUp();
        }
    }

    private void OnSelectSlot(EquipCategory category)
    {
        // This comes before onSelect, so that listeners run after the change.
        DataBase.Current.GetLobby().GetEquipment().SetRune(category, rune);
        Close();
        onSelect?.Invoke(category);
    }
}
