using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Physics;
using Game.Cameras;
using Game.Fights;
using Game.Fights.Characters.Heroes;
using Game.Places.WorldMap.Building;
using Game.Places.WorldMap.Nodes;
using Game.UI.Common;
using Game.UI.Lobby;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Probes;

namespace Game.UI.Pages;

/// <summary>Finds the place on the world map that the player taps, and opens what it offers.</summary>
internal sealed class MapTaps
{
    private const float HeroSize = 0.55f;
    private const float DragFrom = 8;   // if a press moves farther than this many screen units, it drags the map and is not a tap

    private static readonly int nodeMask = PhysicsLayers.Mask(WorldMapNodes.Layer);

    private static readonly Color shine = Color.White.WithAlpha(0.2f);

    private AWorldMapNode? pressedNode;
    private AWorldMapNode? pointedNode;
    private Vector2 pressPosition;

    public void Watch(PageWorldMap page, AGameCamera camera)
    {
        var pointer = Runtime.Current.Input.Primary;
        PointAt(Runtime.Current.Input.LastUsed == InputDevice.Mouse && !camera.IsPointerOverUI() ? FindNode(page, camera, pointer.Position) : null);
        if (pointer.WentDown)
        {
            pressedNode = pointer.IsTaken || camera.IsPointerOverUI() ? null : FindNode(page, camera, pointer.Position);
            pressPosition = pointer.Position;
        }
        if (!pointer.WentUp || pressedNode is not { } pressed)
            return;
        pressedNode = null;
        if (Vector2.Distance(pressPosition, pointer.Position) < DragFrom && !camera.IsPointerOverUI()
            && FindNode(page, camera, pointer.Position) == pressed)
            Choose(page, pressed);
    }

    /// <summary>Highlights the place that a click would choose. With null, nothing is highlighted.</summary>
    public void PointAt(AWorldMapNode? node)
    {
        if (node == pointedNode)
            return;
        Light(pointedNode, Color.Clear);
        Light(node, shine);
        pointedNode = node;
        Runtime.Current.Interface.IsMouseOverPlace = node != null;
    }

    private static void Light(AWorldMapNode? node, Color flash)
    {
        if (!node.Exists() || node is AWorldMapFog)
            return;   // a cloud as large as an island would dazzle
        foreach (var part in node.Entity.GetAllInChildren<Renderer>(includeInactive: true))
            part.Flash = flash;
    }

    // Finds the place at a point of the screen. The hero covers the entrance of the current dungeon, so a tap on the hero counts as a tap on that dungeon.
    private static AWorldMapNode? FindNode(PageWorldMap page, AGameCamera camera, Vector2 screenPoint)
    {
        if (camera.GetViewCamera()?.ScreenToWorld(screenPoint) is not { } place)
            return null;
        var point = new Vector2(place.X, place.Y);
        if (page.GetPlayer() is APlayer hero && Vector3.Distance(hero.GetCenterPosition(), new Vector3(point, 0)) < HeroSize)
            return page.WorldMap?.FindNode(DataBase.Current.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));
        var node = Runtime.Current.Physics.OverlapPoint(point, nodeMask)?.Entity.Get<AWorldMapNode>();
        if (node is not AWorldMapAreaDungeon { IsOpen: false })
            return node;
        var fog = page.WorldMap?.FindFog(DataBase.Current.Tables.FindDungeon(node.Id).Area);
        return fog is { Entity.ActiveSelf: true } ? fog : node;   // the dungeon lies below a cloud
    }

    /// <summary>Opens what a place on the map offers, or tells why the place is still locked.</summary>
    public static void Choose(PageWorldMap page, AWorldMapNode node)
    {
        page.WorldMap?.PlayClickSound();
        switch (node)
        {
            case AWorldMapDungeon:
                Enter(page, node.Id, page.GetUIManager().FindPopup<UIPopupEnterDungeonNew>());
                break;
            case AWorldMapAreaDungeon { IsOpen: true }:
                Enter(page, node.Id, page.GetUIManager().FindPopup<UIPopupEnterAreaDungeon>());
                break;
            case AWorldMapAreaDungeon:
                ExplainFog(page, DataBase.Current.Tables.FindDungeon(node.Id));
                break;
            case AWorldMapFog:
                MustClear.TellArea(page, node.Id);
                break;
            case AWorldMapSubDungeon:
                EnterSideRun(page, DataBase.Current.Tables.FindDungeon(node.Id));
                break;
            case AWorldMapProbe:
                SendProbe(page, DataBase.Current.Tables.FindProbe(node.Id));
                break;
            case AWorldMapPortal portal:
                AskForTravel(page, portal);
                break;
        }
    }

    private static void Enter(PageWorldMap page, int dungeonId, UIPopupEnter? popup)
    {
        if (DataBase.Current.Tables.FindDungeon(dungeonId).Lock)
            NotOpenYet.Tell(page);
        else if (DataBase.Current.GetRecord().GetRecord(RecordType.CurrentDungeon, 0) == dungeonId)
            popup?.OpenFor(dungeonId);
        else
            popup?.OpenWithMove(dungeonId, Move);

        void Move(int id)
        {
            page.MoveTo(id).Forget();
            popup?.Close();
        }
    }

    private static void ExplainFog(PageWorldMap page, in RowDungeon row)
    {
        if (row.Lock)
            NotOpenYet.Tell(page);
        else
            MustClear.TellArea(page, row.Area);
    }

    private static void EnterSideRun(PageWorldMap page, in RowDungeon row)
    {
        if (row.Lock)
            NotOpenYet.Tell(page);
        else if (!DataBase.Current.GetRecord().IsDungeonUnlocked(row.Id))
            MustClear.Tell(page, row.ConditionDungeon);
        else if (!DataBase.Current.GetOperationRank().IsSubDungeonUnlocked(row.Id))
            page.GetUIManager().ShowToast(RowText.GetUnlockLevelText(OperationRankUnlock.SubDungeon, row.Id));
        else
            page.GetUIManager().FindPopup<UIPopupEnterSubDungeon>()?.OpenFor(row.Id);
    }

    // Opens the popup that sends heroes on an expedition. Does nothing if they are away already: their own view on the map then takes the taps.
    private static void SendProbe(PageWorldMap page, in RowProbe row)
    {
        if (row.Lock)
            NotOpenYet.Tell(page);
        else if (DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) < row.ConditionDungeon)
            MustClear.Tell(page, row.ConditionDungeon);
        else if (!DataBase.Current.GetWorldMap().GetProbe(row.Id).IsStarted() && page.GetUIManager().FindPopup<UIPopupProbe>() is { } popup)
        {
            page.WorldMap?.FindProbe(row.Id)?.ShowHand(false);
            popup.Open();
            popup.SetUp(row.Id);
        }
    }

    /// <summary>Asks whether the hero should go through the portal, and starts the journey.</summary>
    public static void AskForTravel(PageWorldMap page, AWorldMapPortal portal)
    {
        if (!DataBase.Current.GetRecord().HasAllStars())
        {
            page.GetUIManager().ShowToast(RowText.GetText("NotEnoughStar"));
            return;
        }
        portal.ShowHand(false);
        page.GetUIManager().FindPopup<UIPopupMessageBox>()?
            .ShowConfirmCancel("", () => page.TravelToWorld(portal), null)
            .ShowMessage(RowText.GetText("MoveToWorld", RowText.GetText(portal.toWorldType.ToString())));
    }
}
