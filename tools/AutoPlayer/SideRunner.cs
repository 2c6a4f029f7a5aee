using System.Numerics;
using Engine.UI;
using Game.UI.Lobby.Missions;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Plays side runs as long as there are tickets.</summary>
internal sealed class SideRunner(Runtime runtime) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "seeks side runs";

    public bool HasWork => DataBase.HasLoaded && Data.Tables.GetRows<RowDungeon>()
        .Any(row => row.IsSubDungeon() && Data.GetOperationRank().IsSubDungeonUnlocked(row.Id) && CanPay(row));

    public Vector2? FindStep() => Framework.GetInstance().GetUIManager().GetTopPopup() switch
    {
        UIPopupSpecialMission missions when HasWork => FindRun(missions),
        null when HasWork && Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() is PageWorldMap { IsMoving: false } => views.Find("missionButton"),
        _ => null,
    };

    private static DataBase Data => DataBase.Current;

    private static bool CanPay(RowDungeon row) => Data.GetLobby().GetInventory().GetAmount(row.CostItemId) >= row.Cost;

    private Vector2? FindRun(UIPopupSpecialMission missions)
    {
        if (!missions.panelSubDungeon.Entity.ActiveSelf)
            return missions.tabs.Find(tab => tab.Type == UIPopupSpecialMission.MissionType.SubDungeon)?.Entity.Get<Toggle>() is { } tab ? views.PlaceOf(tab) : null;
        foreach (var run in missions.panelSubDungeon.Entity.GetAllInChildren<UIPanelSubDungeonItem>())
        {
            if (run.CurrentRow.IsValid() && CanPay(run.CurrentRow) && views.PlaceOf(run.enter) is { } place)
                return place;
        }
        return null;
    }
}
