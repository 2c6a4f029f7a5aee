using Game.UI.Widgets;

namespace Game.UI.Gear.Slots;

/// <summary>Asks into which piece of armour a rune goes.</summary>
public sealed class UIRuneSelectMode : UIObject
{
    public UIRuneTargetSlot[] slots = [];
    public required UIIcon chosen;

    private int rune;

    public Action<EquipCategory>? onSelect;

    protected override void OnOpen()
    {
        base.OnOpen();
        Entity.GetInParents<UIPageLobbyEquipNew>()?.ShowBar(false);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Entity.GetInParents<UIPageLobbyEquipNew>()?.ShowBar(true);
    }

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
