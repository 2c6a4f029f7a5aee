using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Gear;

/// <summary>Introduces the first companion gun: in the lobby how to put it on, and in the first run how to use it.</summary>
[InLobby, InRun]
public sealed class UIPopupRewardPistol : UIPopup
{
    /// <summary>Raised the next time the popup closes. After that, the listeners are removed.</summary>
    public event Action? onClose;

    public required UIIcon icon;
    public required Text txtUse;

    protected override void OnOpen()
    {
        base.OnOpen();
        var lobby = DataBase.Current.GetLobby();
        var worn = lobby.GetInventory().FindItemByUid(lobby.GetEquipment().GetEquipped(EquipCategory.MovingWeapon));
        icon.SetUp(DataBase.Current.Tables.FindItem(worn.GetId()).Icon);
        txtUse.SetLocalizedText(this.GetMode<DungeonMode>() == null ? "Info_Companion_Gift" : "Info_Companion_Fight");
    }

    protected override void OnClose()
    {
        base.OnClose();
        Once.Call(ref onClose);
    }
}
