using Game.UI.Items;

namespace Game.UI.Gear.Slots;

/// <summary>Asks where the chosen thing goes. Meanwhile the bar of the lobby makes room.</summary>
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
