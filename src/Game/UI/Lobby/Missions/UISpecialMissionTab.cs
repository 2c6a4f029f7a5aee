using Game.UI.Common;

namespace Game.UI.Lobby.Missions;

/// <summary>The tab for side runs (short dungeons) or for expeditions of heroes.</summary>
public sealed class UISpecialMissionTab : UITab
{
    public required Entity redDot;

    public UIPopupSpecialMission.MissionType Type => (UIPopupSpecialMission.MissionType)id;

    /// <summary>Marks the tab while there are tickets that the player can use.</summary>
    public void RefreshRedDot() =>
        redDot.SetActive(Type == UIPopupSpecialMission.MissionType.SubDungeon && SideRuns.CountTickets(this.GetAdService()).Held > 0);
}
