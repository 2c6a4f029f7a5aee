using System.Numerics;
using Engine.UI;
using Game.UI.Gear.Heroes;
using Game.UI.Lobby.Missions;
using Game.UI.Lobby.Probes;
using Game.UI.Pages;
using Game.UI.Widgets;

namespace AutoPlayer;

/// <summary>Sends unused heroes on probes and takes what they bring back.</summary>
internal sealed class ProbeSender(Runtime runtime) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "sends probes";

    // The button for the missions appears together with the side runs.
    public bool HasWork => DataBase.HasLoaded && Data.GetOperationRank().IsUnlocked(OperationRankUnlock.SubDungeon) && (UIRedDot.Probe() || CanSend);

    public Vector2? FindStep()
    {
        var manager = Framework.GetInstance().GetUIManager();
        if (manager.FindIfThere<UIProbeReward>() is { Entity.ActiveInHierarchy: true })
            return new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height * 0.05f);
        return manager.GetTopPopup() switch
        {
            UIPopupProbe popup => FindHero(popup) ?? views.PlaceOf(popup.probeButton),
            UIPopupSpecialMission missions when HasWork => FindPlace(missions),
            UIPopupSpecialMission missions when missions.panelProbe.Entity.ActiveSelf => views.FindClose(missions.Entity),
            null when HasWork && Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() is PageWorldMap { IsMoving: false } => views.Find("missionButton"),
            _ => null,
        };
    }

    private static DataBase Data => DataBase.Current;

    // Not before the player has heard of it.
    private static bool CanSend => Data.GetTutorial().IsCompleted(Lesson.ProbeMast) && Data.Tables.GetRows<RowProbe>().Any(row => !row.Lock && !Data.GetWorldMap().GetProbe(row.Id).IsStarted()
            && Data.GetRecord().GetRecord(RecordType.TopDungeon, 0) >= row.ConditionDungeon)
        && UIPopupProbe.FindCrew().Count > 0;

    private Vector2? FindPlace(UIPopupSpecialMission missions)
    {
        if (!missions.panelProbe.Entity.ActiveSelf)
            return missions.tabs.Find(tab => tab.Type == UIPopupSpecialMission.MissionType.Probe)?.Entity.Get<Toggle>() is { } tab ? views.PlaceOf(tab) : null;
        // From the last one, which brings the most.
        foreach (var place in missions.panelProbe.Entity.GetAllInChildren<UIPanelProbeItem>().AsEnumerable().Reverse())
        {
            if (place.goReady.ActiveSelf && views.PlaceOf(place.btnReady) is { } button)
                return button;   // the list may be scrolled down
        }
        return null;
    }

    private Vector2? FindHero(UIPopupProbe popup)
    {
        if (!popup.probeHeros.Exists(seat => seat.IsFree))
            return null;
        foreach (var hero in popup.heroPrefab.Entity.Parent!.GetAllInChildren<UIHero>())
        {
            if (!hero.toggle.IsOn && views.PlaceOf(hero.toggle) is { } place)
                return place;
        }
        return null;
    }
}
