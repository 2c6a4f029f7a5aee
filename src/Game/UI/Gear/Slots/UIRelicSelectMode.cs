/*
 * Asks into which relic slot of the selected hero the chosen relic goes. SetUp remembers the relic
 * and fills the target slots; a tap on one equips the relic there, closes this view and then
 * raises onSelect with the index of the slot.
 */
namespace Game.UI.Gear.Slots;

public sealed class UIRelicSelectMode : UISlotSelectMode
{
    public UIRelicTargetSlot[] slots = [];

    private int relic;

    public event Action<int>? onSelect;

    protected override void Init()
    {
        foreach (var slot in slots)
            slot.onSelect += OnSelectSlot;
    }

    public void SetUp(int relicId)
    {
        relic = relicId;
        var data = DataBase.Current;
        chosen.SetUp(relicId, 1);
        var heroes = data.GetLobby().GetHeroDatas();
        var hero = heroes.GetSelected();
        for (var i = 0; i < slots.Length; i++)
        {
            if (!heroes.IsRelicSlotOpen(i))
            {
                slots[i].Close();
                continue;
            }
            slots[i].Open();
            // The slot reports i back when it is tapped, so the order of slots has to follow that
            // of the hero's relic slots.
            slots[i].SetUp(hero.GetRelicSlot(i).GetId(), i);
        }
    }

    private void OnSelectSlot(int slot)
    {
        DataBase.Current.GetLobby().GetHeroDatas().GetSelected().GetRelicSlot(slot).Equip(relic);
        Close();
        onSelect?.Invoke(slot);
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "FirstEquipRelic"));
    }
}
