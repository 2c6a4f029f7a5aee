using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Ranking;

/// <summary>A slot in the profile of a rival in the ranking race. A tap shows the details of the rival's thing.</summary>
public sealed class UIOtherPlayerSlot : UIObject
{
    public required UIItem item;
    public required Button button;

    private ItemDataWrapper worn;

    protected override void Init()
    {
        button.Clicked += () => this.ShowItemInfo(worn);
        item.SetButtonEnabled(false);   // a tap on the picture would tell about the player's own thing, not about the rival's
    }

    /// <summary>Shows a thing that the rival wears. A slot without a thing is hidden.</summary>
    public void SetUp(ItemDataWrapper thing)
    {
        worn = thing;
        Entity.SetActive(thing.IsValid());
        if (thing.IsValid())
            item.SetUp(thing.GetId(), thing.IsEquipment() ? thing.GetEquipmentLevel() : thing.GetLevel(), 1, able: true);
    }
}
