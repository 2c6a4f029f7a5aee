namespace Game.UI.Gear.Slots;

/// <summary>Asks into which piece of armour a rune goes.</summary>
public sealed class UIRuneSelectMode : UISlotSelectMode
{
    public UIRuneTargetSlot[] slots = [];

    private int rune;

    public Action<EquipCategory>? onSelect;

    public void SetUp(int runeId)
    {
        rune = runeId;
        chosen.SetUp(ItemQueries.FindItem(DataBase.Current.Tables, runeId).Icon);
        foreach (var slot in slots)
        {
            slot.Open();
            slot.SetUp();
            slot.onSelect = OnSelectSlot;
        }
    }

    private void OnSelectSlot(EquipCategory category)
    {
        DataBase.Current.GetLobby().GetEquipment().SetRune(category, rune);
        this.RecalculateStats();
        Close();
        onSelect?.Invoke(category);
    }
}
