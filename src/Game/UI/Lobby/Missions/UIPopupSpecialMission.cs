using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Lobby.Missions;

/// <summary>What there is to do beside the dungeons.</summary>
public sealed class UIPopupSpecialMission : UIPopup
{
    private const int Lesson = 2008;

    public required Entity strip;
    public List<UISpecialMissionTab> tabs = [];
    public required UIPanelSubDungeon panelSubDungeon;
    public Element? panelProbe;

    public enum MissionType
    {
        SubDungeon = 1,
        Probe = 2,
    }

    protected override void Init()
    {
        base.Init();
        strip.SetActive(false);   // there is nothing to choose before probes have their panel
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        RefreshTabs();
        this.TeachOnce(Lesson);
    }

    public void RefreshTabs()
    {
        foreach (var tab in tabs)
            tab.RefreshRedDot();
    }

    /// <summary>Goes straight to a side run, as after one has ended.</summary>
    public void SelectSubDungeon(DungeonSubType kind) => panelSubDungeon.ClickSubType(kind);
}
