using Engine.UI;
using Game.Cameras;
using Game.Places.WorldMap;
using Game.Places.WorldMap.Nodes;
using Game.UI.Lobby.Probes;

namespace Game.UI.Lobby.World;

/// <summary>The views that float over the world map: the next star reward of each dungeon, and the heroes' expeditions that are under way or back.</summary>
/// <param name="starPrefab">copied for each dungeon</param>
/// <param name="probePrefab">copied for each probe</param>
internal sealed class MapMarkers(UIStarReward starPrefab, UIProbe probePrefab)
{
    private readonly Dictionary<AWorldMapDungeon, UIStarReward> stars = [];
    private readonly Dictionary<AWorldMapProbe, UIProbe> probes = [];

    private static DataBase Data => DataBase.Current;

    /// <summary>Updates the star reward of each dungeon.</summary>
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

    /// <summary>Moves all views to the places on the screen to which they belong. Called after the camera has moved.</summary>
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

    /// <summary>The dungeon whose star reward contains this control; null for other controls.</summary>
    public AWorldMapNode? FindPlace(Element? part)
    {
        if (!part.Exists() || part.Entity.GetInParents<UIStarReward>() is not { } reward)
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

    // Finds or creates the view of an expedition. Returns null unless the expedition is under way or back.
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
            probe.ShowHand(false);   // the hand asks the player to send heroes there, which has happened now
        }
        return marker;
    }
}

/// <summary>Lets the player drag the map even where a view covers it.</summary>
internal sealed class MapHandle : SceneObject, IPointerDrag, IInWorld
{
    public void OnPointerDrag(in PointerEvent pointer) => this.GetGameCamera()?.worldCamera.Grab(pointer.PressPosition);
}
