using System.Numerics;
using Engine.Input;
using Engine.Physics;
using Engine.UI;
using Game.Cameras;
using Game.Places.WorldMap;
using Game.Places.WorldMap.Nodes;

namespace Game.UI.Lobby.World;

/// <summary>Lets the player reach the places on the map with arrow keys or a game pad. The map scrolls to the focused place.</summary>
/// <param name="prefab">an invisible control, copied for each place that the focus can reach</param>
/// <param name="markers">the star rewards, which can have the focus too</param>
/// <param name="choose">does what a click on the place would do</param>
internal sealed class MapPlaces(Element prefab, MapMarkers markers, Action<AWorldMapNode> choose)
{
    private const float ScrollSpeed = 3;
    private const float MarkerHeight = 0.6f;

    private readonly Dictionary<AWorldMapNode, Element> handles = [];
    private AWorldMapNode? focused;
    private bool isUsed;

    /// <summary>Whether the focus is on a place of the map, not on a button.</summary>
    public bool HasFocus => focused != null;

    /// <summary>Moves the invisible controls to the places on the map to which they belong. Called after the camera has moved.</summary>
    public void Follow(AWorldMap map, bool canChoose)
    {
        var input = Runtime.Current.Input;
        // A click that has begun on a control still needs it, though the mouse is used again.
        isUsed = canChoose && (input.LastUsed is InputDevice.Keyboard or InputDevice.Pad || (isUsed && input.Primary.IsDown));
        if ((!isUsed && handles.Count == 0) || map.GetGameCamera() is not { } rig || rig.GetViewCamera() is not { } camera)
            return;
        var (focus, before) = (Runtime.Current.Interface.Focus.Current, focused);
        focused = isUsed ? markers.FindPlace(focus) : null;
        var (width, height) = (Runtime.Current.Screen.Width, Runtime.Current.Screen.Height);
        var beyond = before == null ? 0 : height;   // if the focus is on a button, it can only go to places of the map that are visible
        foreach (var node in map.Nodes)
        {
            if (node.Entity.Get<BoxCollider>() is not { } area)
                continue;   // this is fog on the map: the focus goes to the dungeons below it
            var low = node.Transform.Position + new Vector3(area.Offset - (area.Size / 2), 0);
            var high = low + new Vector3(area.Size, 0);
            if (node is AWorldMapDungeon or AWorldMapAreaDungeon)
                high.Y -= MarkerHeight;   // the frame is for the dungeon, not for the reward above it
            var (from, to) = (camera.WorldToScreen(low), camera.WorldToScreen(high));
            var place = (from + to) / 2;
            var isNear = isUsed && place.X > -beyond && place.Y > -beyond && place.X < width + beyond && place.Y < height + beyond;
            if (!handles.TryGetValue(node, out var handle))
            {
                if (!isNear)
                    continue;
                handles.Add(node, handle = Copy(node));
            }
            handle.Entity.SetActive(isNear);
            (handle.Transform.Position, handle.Size) = (new Vector3(place, 0), to - from);
            if (isNear && focus == handle)
                focused = node;
        }
        if (focused != null && focused != before)
            rig.worldCamera.ScrollTo(focused.Transform.Position, ScrollSpeed).Forget();
    }

    private Element Copy(AWorldMapNode node)
    {
        var handle = prefab.Entity.Copy();
        handle.Name = node.Entity.Name;
        handle.Add(new PlaceButton()).Clicked += () => choose(node);
        return handle.Get<Element>()!;
    }

    private sealed class PlaceButton : Button, IInWorld;
}
