/*
 * Shows the rune now set into one category and reports that category when the button is tapped. It
 * changes no data itself; that is left to the listener.
 */
using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Gear.Slots;

/// <summary>A piece of armour that the chosen rune can be set into.</summary>
public sealed class UIRuneTargetSlot : UIObject
{
    public EquipCategory equipCategory;
    public required UIItem item;
    public required Button selectButton;

    public event Action<EquipCategory>? onSelect;

    protected override void Init() => selectButton.Clicked += OnClickSelect;

    public void SetUp()
    {
        var rune = DataBase.Current.GetLobby().GetEquipment().GetRune(equipCategory);
        // Without a rune only the item closes, while this object stays open as a target.
        if (rune < 1)
        {
            item.Close();
            return;
        }
        item.Open();
        item.SetUp(rune, 1);
    }

    private void OnClickSelect() => onSelect?.Invoke(equipCategory);
}
