using Game.UI.Items;

namespace Game.UI.Gear.Slots;

/// <summary>Asks into which slot the chosen thing goes. The lobby's tabs are hidden meanwhile.</summary>
public abstract class UISlotSelectMode : UIObject
{
    public required UIItem chosen;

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
}
