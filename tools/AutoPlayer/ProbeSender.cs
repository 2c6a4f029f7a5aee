using System.Numerics;
using Engine.UI;
using Game.UI.Gear.Heroes;
using Game.UI.Lobby.Missions;
using Game.UI.Lobby.Probes;
using Game.UI.Widgets;

namespace AutoPlayer;

/// <summary>Sends unused heroes on probes and takes what they bring back.</summary>
internal sealed class ProbeSender(Hands hands) : Errand
{
    public override string Name => "sends probes";

    // The button for the missions appears together with the side runs.
    public override bool HasWork => DataBase.HasLoaded && Data.GetOperationRank().IsUnlocked(OperationRankUnlock.SubDungeon) && (UIRedDot.Probe() || CanSend);

    public override Vector2? FindStep()
    {
        if (IsShown<UIProbeReward>())
            return EmptyPlace;
        return Manager.GetTopPopup() switch
        {
            UIPopupProbe popup => FindHero(popup) ?? Views.PlaceOf(popup.probeButton),
            UIPopupSpecialMission missions when HasWork => FindPlace(missions),
            UIPopupSpecialMission missions when missions.panelProbe.Entity.ActiveSelf => Views.FindClose(missions.Entity),
            null when HasWork && IsOnMap => Views.Find("missionButton"),
            _ => null,
        };
    }

    // Whether the player can send a hero somewhere. He does not think of it before he has heard of probes.
    private static bool CanSend => Data.GetTutorial().IsCompleted(Lesson.ProbeMast) && Data.Tables.GetRows<RowProbe>().Any(row => !row.Lock && !Data.GetWorldMap().GetProbe(row.Id).IsStarted()
            && Data.GetRecord().GetRecord(RecordType.TopDungeon, 0) >= row.ConditionDungeon)
        && UIPopupProbe.FindCrew().Count > 0;

    private Vector2? FindPlace(UIPopupSpecialMission missions)
    {
        if (!missions.panelProbe.Entity.ActiveSelf)
            return missions.tabs.Find(tab => tab.Type == UIPopupSpecialMission.MissionType.Probe)?.Entity.Get<Toggle>() is { } tab ? Views.PlaceOf(tab) : null;
        // The last one brings the most.
        return missions.panelProbe.Entity.GetAllInChildren<UIPanelProbeItem>().FindLast(place => place.goReady.ActiveSelf) is { } best ? Views.Reach(best.btnReady, hands) : null;
    }

    private Vector2? FindHero(UIPopupProbe popup)
    {
        if (!popup.probeHeros.Exists(seat => seat.IsFree))
            return null;
        foreach (var hero in popup.heroPrefab.Entity.Parent!.GetAllInChildren<UIHero>())
        {
            if (!hero.toggle.IsOn && Views.PlaceOf(hero.toggle) is { } place)
                return place;
        }
        return null;
    }
}
