using Game.UI.Common;
using Game.UI.Lobby.Probes;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Missions;

/// <summary>The popup for what can be played beside the campaign: side runs (short dungeons) and expeditions of heroes.</summary>
[InLobby]
public sealed class UIPopupSpecialMission : UIPopup
{
    public List<UISpecialMissionTab> tabs = [];
    public required UIPanelSubDungeon panelSubDungeon;
    public required UIPanelProbe panelProbe;

    public enum MissionType
    {
        SubDungeon = 1,
        Probe = 2,
    }

    protected override void Init()
    {
        base.Init();
        foreach (var tab in tabs)
            tab.OnSelect += _ => ShowPanel(tab.Type);
        Entity.Add(new SaveWatch(RefreshTabs));
        Entity.Add(new ClockWatch(RefreshTabs));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        RefreshTabs();
        if (UIRedDot.Probe())
            Select(MissionType.Probe);
        this.TeachOnce(Lesson.SideRuns);
        SideRuns.SetSeen();
    }

    public void RefreshTabs()
    {
        foreach (var tab in tabs)
            tab.RefreshRedDot();
    }

    /// <summary>Shows the side runs of this kind, for example after the player has finished one.</summary>
    public void SelectSubDungeon(DungeonSubType kind)
    {
        Select(MissionType.SubDungeon);
        panelSubDungeon.ClickSubType(kind);
    }

    private void Select(MissionType type) => tabs.Find(tab => tab.Type == type)?.Select();

    private void ShowPanel(MissionType type)
    {
        panelSubDungeon.Entity.SetActive(type == MissionType.SubDungeon);
        panelProbe.Entity.SetActive(type == MissionType.Probe);
    }
}
