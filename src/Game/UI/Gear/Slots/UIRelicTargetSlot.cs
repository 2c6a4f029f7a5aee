/*
 * Shows one relic slot as a target to pick, and raises onSelect with the index from the last SetUp
 * when its button is tapped.
 */
using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Gear.Slots;

public sealed class UIRelicTargetSlot : UIObject
{
    public required UIItem item;
    public required Button selectButton;

    private int index;

    public event Action<int>? onSelect;

    protected override void Init() => selectButton.Clicked += OnClickSelect;

    public void SetUp(int relicId, int slot)
    {
        index = slot;
        if (relicId < 1)
        {
            // An id below 1 means an empty slot: only the item closes, not this object.
            item.Close();
            return;
        }
        item.Open();
        item.SetUp(relicId, 1);
    }

    private void OnClickSelect() => onSelect?.Invoke(index);
}
