/*
 * Opens the missions from the map, switches to the tab of side runs and enters the first run that
 * can be paid, one tap for each call of FindStep. While HasWork holds, Player does not enter the
 * next dungeon from the map.
 */
using System.Numerics;
using Engine.UI;
using Game.UI.Lobby.Missions;

namespace AutoPlayer;

/// <summary>Plays side runs as long as there are tickets.</summary>
internal sealed class SideRunner : Errand
{
    public override string Name => "seeks side runs";

    public override bool HasWork => DataBase.HasLoaded && Data.Tables.GetRows<RowDungeon>()
        .Any(row => row.IsSubDungeon() && Data.GetOperationRank().IsSubDungeonUnlocked(row.Id) && CanPay(row));

    public override Vector2? FindStep() => Manager.GetTopPopup() switch
    {
        UIPopupSpecialMission missions when HasWork => FindRun(missions),
        null when HasWork && IsOnMap => Views.Find("missionButton"),
        _ => null,
    };

    /// <summary>
    /// Owning exactly the cost is enough: 1 of 1 passes, 0 of 1 does not.
    /// </summary>
    private static bool CanPay(RowDungeon row) => Data.GetLobby().GetInventory().GetAmount(row.CostItemId) >= row.Cost;

    private Vector2? FindRun(UIPopupSpecialMission missions)
    {
        if (!missions.panelSubDungeon.Entity.ActiveSelf)
            return missions.tabs.Find(tab => tab.Type == UIPopupSpecialMission.MissionType.SubDungeon)?.Entity.Get<Toggle>() is { } tab ? Views.PlaceOf(tab) : null;
        foreach (var run in missions.panelSubDungeon.Entity.GetAllInChildren<UIPanelSubDungeonItem>())
        {
            // The row is checked for validity first, because CanPay reads its cost.
            if (run.CurrentRow.IsValid() && CanPay(run.CurrentRow) && Views.PlaceOf(run.enter) is { } place)
                return place;
        }
        return null;
    }
}
