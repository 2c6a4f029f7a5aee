using Engine.UI;
using Game.Cameras;
using Game.Places.WorldMap;
using Game.Places.WorldMap.Nodes;
using Game.UI.Lobby.Probes;

namespace Game.UI.Lobby.World;

/// <summary>What floats over the world map: the reward for the next star of each dungeon, and who is away on a probe.</summary>
/// <param name="starPrefab">copied for each dungeon</param>
/// <param name="probePrefab">copied for each probe</param>
internal sealed class MapMarkers(UIStarReward starPrefab, UIProbe probePrefab)
{
    private readonly Dictionary<AWorldMapDungeon, UIStarReward> stars = [];
    private readonly Dictionary<AWorldMapProbe, UIProbe> probes = [];

    private static DataBase Data => DataBase.Current;

    /// <summary>Shows what the stars of each dungeon bring now.</summary>
    public void SetUp(AWorldMap map)
    {
        foreach (var node in map.Nodes)
        {
            if (node is not AWorldMapDungeon dungeon || Data.Tables.FindDungeon(dungeon.Id) is var row && (!row.IsValid() || row.Lock))
                continue;
            if (!stars.TryGetValue(dungeon, out var star))
                stars.Add(dungeon, star = Copy(starPrefab));
            star.SetUp(dungeon.Id);
        }
    }

    /// <summary>Keeps everything above its place, after the camera has moved.</summary>
    public void Follow(AWorldMap map)
    {
        if (map.GetGameCamera()?.GetViewCamera() is not { } camera)
            return;
        foreach (var (dungeon, star) in stars)
            star.Transform.Position = new(camera.WorldToScreen(dungeon.markerPlace.Transform.Position), 0);
        foreach (var node in map.Nodes)
        {
            if (node is AWorldMapProbe probe && FindMarker(probe) is { } marker)
                marker.Transform.Position = new(camera.WorldToScreen(probe.markerPlace.Transform.Position), 0);
        }
    }

    /// <summary>The dungeon whose reward that is, or a part of it.</summary>
    public AWorldMapNode? FindPlace(Element? part)
    {
        if (!part.Exists() || part!.Entity.GetInParents<UIStarReward>() is not { } reward)
            return null;
        foreach (var (dungeon, star) in stars)
        {
            if (star == reward)
                return dungeon;
        }
        return null;
    }

    private static T Copy<T>(T prefab)
        where T : UIObject
    {
        var marker = prefab.Entity.Copy();
        marker.Add(new MapHandle());
        return marker.Get<T>()!;
    }

    // There is one as long as somebody is out there.
    private UIProbe? FindMarker(AWorldMapProbe probe)
    {
        probes.TryGetValue(probe, out var marker);
        if (!Data.GetWorldMap().GetProbe(probe.Id).IsStarted())
        {
            if (marker is { Entity.ActiveSelf: true })
                marker.Close();
            return null;
        }
        if (marker == null)
            probes.Add(probe, marker = Copy(probePrefab));
        if (!marker.Entity.ActiveSelf)
        {
            marker.Open();
            marker.SetUp(probe.Id);
            probe.ShowHand(false);   // it has asked for somebody to go
        }
        return marker;
    }
}

/// <summary>Lets the player drag the map also where something floats over it.</summary>
internal sealed class MapHandle : SceneObject, IPointerDrag
{
    public void OnPointerDrag(in PointerEvent pointer) => this.GetGameCamera()?.worldCamera.Grab(pointer.PressPosition);
}
