using Game.UI.Common;

namespace Game.UI.Lobby.Missions;

/// <summary>Side runs or probes.</summary>
public sealed class UISpecialMissionTab : UITab
{
    public required Entity redDot;

    public UIPopupSpecialMission.MissionType Type => (UIPopupSpecialMission.MissionType)id;

    /// <summary>Tickets that open something are worth a mark.</summary>
    public void RefreshRedDot() =>
        redDot.SetActive(Type == UIPopupSpecialMission.MissionType.SubDungeon && SideRuns.CountTickets(this.GetAdService()).Held > 0);
}
