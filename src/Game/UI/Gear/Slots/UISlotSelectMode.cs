using Game.UI.Items;

namespace Game.UI.Gear.Slots;

/// <summary>Asks into which slot the chosen thing should go. The tabs of the lobby are hidden until the player has answered.</summary>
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
