using System.Numerics;
using Engine.Drawing;
using Game.Cameras;
using Game.Fights;
using Game.Places.WorldMap.Nodes;
using Game.Places.WorldMap.Travel;
using Game.Sound;

namespace Game.Places.WorldMap;

/// <summary>The map of a world. It shows what the player has reached, how new dungeons open, and how the hero travels.</summary>
public sealed class AWorldMap : SceneObject
{
    public required Entity pin;   // marks the dungeon where the hero is
    public required Entity selectNode;   // marks the dungeon to which the hero will travel
    public AAfxSound? pointClickSound;
    public TextRenderer? starCount;
    public Vector3[] views = [];   // camera positions, from each of which a whole area is visible

    private AWorldMapNode[] nodes = [];
    private AWorldMapPath[] paths = [];
    private AWorldMapFog[] fogs = [];
    private AWorldMapProbe[] probes = [];

    public ReadOnlySpan<AWorldMapNode> Nodes => nodes;

    public ACameraCollider? CameraCollider { get; private set; }

    public AHelicopter? Helicopter { get; private set; }

    /// <summary>Lets the player speed up the animations on the map, as he may have seen them before.</summary>
    public Haste Haste { get; } = new();

    protected override void Init()
    {
        nodes = [.. Entity.GetAllInChildren<AWorldMapNode>()];
        paths = [.. Entity.GetAllInChildren<AWorldMapPath>()];
        fogs = [.. nodes.OfType<AWorldMapFog>()];
        probes = [.. nodes.OfType<AWorldMapProbe>()];
        CameraCollider = Entity.GetInChildren<ACameraCollider>(includeInactive: true);
        Helicopter = Entity.GetInChildren<AHelicopter>();
        Helicopter?.Hide();
        selectNode.SetActive(false);
        Assert.IsTrue(CameraCollider != null, "CameraCollider not found");
        Assert.IsTrue(Helicopter != null, "Helicopter not found");
        SetUp();
    }

    protected override void Tick(float deltaTime) => Haste.Tick();

    protected override void Release()
    {
        Haste.End();
        base.Release();
    }

    /// <summary>Updates everything on the map to the player's progress.</summary>
    public void SetUp()
    {
        if (!DataBase.HasLoaded)
            return;
        foreach (var node in nodes)
            node.SetUp();
        foreach (var path in paths)
            path.SetUp();
        if (starCount == null)
            return;
        var total = DungeonStarDataWrapper.MostStars * Data.Tables.GetRows<RowStar>().Count();
        starCount.Text = $"{Math.Clamp(Data.GetRecord().GetRecord(RecordType.StarCount, 0), 0, total)}/{total}";
    }

    public bool HasNode(int dungeonId) => FindNode(dungeonId) != null;

    /// <summary>The place of a dungeon on the map. Fog, probes and portals are left out, since their ids are numbered separately.</summary>
    public AWorldMapNode? FindNode(int dungeonId) =>
        Array.Find(nodes, node => node is not (AWorldMapFog or AWorldMapProbe or AWorldMapPortal) && node.Id == dungeonId);

    public AWorldMapPath? FindPath(int conditionDungeonId, WorldMapPathType type) =>
        Array.Find(paths, path => path.ConditionDungeonId == conditionDungeonId && path.PathType == type);

    public AWorldMapFog? FindFog(int area) => Array.Find(fogs, fog => fog.area == area);

    public AWorldMapPortal? FindPortal(WorldType world) => nodes.OfType<AWorldMapPortal>().FirstOrDefault(node => node.toWorldType == world);

    public AWorldMapProbe? FindProbe(int probeId) => Array.Find(probes, probe => probe.probId == probeId);

    /// <summary>The point for the camera that shows a place together with its area.</summary>
    public Vector3 FindView(Vector3 place)
    {
        var nearest = views.Length == 0 ? place : views[0];
        foreach (var view in views)
        {
            if (Vector3.DistanceSquared(view, place) < Vector3.DistanceSquared(nearest, place))
                nearest = view;
        }
        return nearest;
    }

    public void PlayClickSound() => pointClickSound?.PlaySound(true);

    /// <summary>Shows the newest dungeon as still closed, so that its opening can be played.</summary>
    public void PrepareOpening()
    {
        var top = TopDungeon;
        foreach (var path in paths)
        {
            if (path.ConditionDungeonId == top)
                path.ShowInactive();
        }
        FindNode(Data.Tables.FindDungeon(top).NextDungeon)?.ShowClosed();
        FindProbe(ProbeOpenedBy(top).Id)?.ShowClosed();
        var side = Data.Tables.GetRows<RowDungeon>().FirstOrDefault(row => row.IsSubDungeon() && !row.Lock && row.ConditionDungeon == top);
        if (side.IsValid())
            FindNode(side.Id)?.ShowClosed();
    }

    /// <summary>
    /// Plays the opening of the dungeon after the highest cleared one. One that lies below a cloud opens later: whoever begins with the last dungeon of an area
    /// still has to clear the others.
    /// </summary>
    public async Task FirstOpenDungeon()
    {
        await OpenPath(TopDungeon, WorldMapPathType.Dungeon);
        var next = Data.Tables.FindDungeon(Data.Tables.FindDungeon(TopDungeon).NextDungeon);
        if (FindNode(next.Id) is not { } node || FindFog(next.Area) is { Entity.ActiveSelf: true })
            return;
        if (this.GetGameCamera() is { } camera)
            await camera.ScrollTo(FindView(node.Transform.Position), 1);   // the next island lies at the edge of the picture
        await Open(node);
    }

    /// <summary>Plays the opening of a probe, a place to which heroes can be sent, if the highest cleared dungeon has opened one.</summary>
    public async Task FirstOpenProbe()
    {
        await OpenPath(TopDungeon, WorldMapPathType.Probe);
        if (FindProbe(ProbeOpenedBy(TopDungeon).Id) is { } probe)
            await Open(probe);
    }

    /// <summary>Plays the opening of the portal to another world, and points at it.</summary>
    public async Task NextWorldOpen(WorldType world)
    {
        if (FindPortal(world) is not { } portal)
            return;
        portal.ShowClosed();
        await Wait.Seconds(0.5, GetCancellationToken());
        if (this.GetGameCamera() is { } camera)
            await camera.ScrollTo(FindView(portal.Transform.Position), 1);
        portal.PlayOpen();
        await Wait.Seconds(1, GetCancellationToken());
        portal.ShowHand(true);
    }

    public void ShowSelect(int nodeId) => Place(selectNode, nodeId);

    public void HideSelect() => selectNode.SetActive(false);

    public void ShowPin(int nodeId) => Place(pin, nodeId);

    public void HidePin() => pin.SetActive(false);

    /// <summary>A helicopter takes the hero to another place of the map.</summary>
    public void FlyTo(Vector3 from, Vector3 to, Action? callback) => Travel(from, to, staysThere: false, callback).Forget();

    /// <summary>A helicopter takes the hero into a portal. The player's input is blocked until the other world has been loaded.</summary>
    public void MoveToWorld(Vector3 from, Vector3 to, Action? callback) => Travel(from, to, staysThere: true, callback).Forget();

    private static DataBase Data => DataBase.Current;

    private static int TopDungeon => Data.GetRecord().GetRecord(RecordType.TopDungeon, 0);

    private static RowProbe ProbeOpenedBy(int dungeonId) =>
        Data.Tables.GetRows<RowProbe>().FirstOrDefault(row => row.ConditionDungeon == dungeonId);

    private void Place(Entity marker, int nodeId)
    {
        if (FindNode(nodeId) is not { } node)
            return;
        marker.SetActive(true);
        marker.Transform.Position = node.Transform.Position;
    }

    private async Task OpenPath(int conditionDungeonId, WorldMapPathType type)
    {
        if (FindPath(conditionDungeonId, type) is not { } path)
            return;
        path.ShowActive();
        path.PlayOpen();
        await Wait.Seconds(1, GetCancellationToken());
    }

    private async Task Open(AWorldMapNode node)
    {
        node.PlayOpen();
        await Wait.Seconds(1, GetCancellationToken());
        node.SetUp();
    }

    private async Task Travel(Vector3 from, Vector3 to, bool staysThere, Action? callback)
    {
        const float ArcHeight = 0.5f;
        this.GetUIManager().SetBlocked(true);
        try
        {
            if (this.GetGameCamera() is { } camera)
                await camera.ScrollTo(FindView(from), 3);
            var (helicopter, side) = (Helicopter!, new Vector3(from.X > to.X ? 10 : -10, 0, 0));
            helicopter.DrawPath = false;
            helicopter.Show();
            await helicopter.MoveTo(from + side, from, ArcHeight, null);
            ShowHero(false, from);
            (helicopter.FollowCamera, helicopter.DrawPath) = (true, true);
            await helicopter.MoveTo(from, to, ArcHeight, null);
            ShowHero(true, to);
            (helicopter.FollowCamera, helicopter.DrawPath) = (false, false);
            if (!staysThere)
                await helicopter.MoveTo(to, to - side, ArcHeight, null);
            callback?.Invoke();
            if (!staysThere)
                helicopter.Hide();
        }
        finally
        {
            if (!staysThere || !this.Exists())
                this.GetUIManager().SetBlocked(false);
        }
    }

    private void ShowHero(bool show, Vector3 place)
    {
        if (this.GetPlayer() is not { } hero)
            return;
        hero.Entity.SetActive(show);
        hero.Transform.Position = place;
    }
}
