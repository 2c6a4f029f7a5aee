using System.Numerics;
using Engine.Physics;
using Game.Cameras;
using Game.Places.WorldMap.Nodes;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>
/// Plays earlier dungeons again for the stars that open the second world, and then flies there. It drags the map until it sees the dungeon, and taps on it.
/// </summary>
internal sealed class StarSeeker(Hands hands) : Errand
{
    private const float Border = 0.1f;        // the part of the screen at each side in which the player taps nothing
    private const float LongestDrag = 0.35f;

    public override string Name => "seeks stars";

    public override bool HasWork => DataBase.HasLoaded && IsInFirstWorld && (Data.GetRecord().HasAllStars() || Data.GetWorldMap().FindMissingStar() > 0);

    public override Vector2? FindStep()
    {
        if (!HasWork || Page is not PageWorldMap { IsMoving: false, WorldMap: { } map }
            || Manager.HasOpenPopup() || Runtime.Current.Scenes.Find<AGameCamera>()?.GetViewCamera() is not { } camera)
            return null;
        var dungeon = Data.GetRecord().HasAllStars() ? 0 : Data.GetWorldMap().FindMissingStar();
        if (dungeon == Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0))
            return Views.Find("dungeon");
        var goal = dungeon > 0 ? map.FindNode(dungeon) : Runtime.Current.Scenes.FindAll<AWorldMapPortal>().Find(portal => portal.toWorldType == WorldType.World2);
        if (goal?.Entity.Get<BoxCollider>() is not { } area)
            return null;
        var (size, place) = (Runtime.Current.Screen.Size, camera.WorldToScreen(goal.Transform.Position + new Vector3(area.Offset, 0)));
        if (Vector2.Clamp(place, size * Border, size * (1 - Border)) == place && !Runtime.Current.Interface.IsOver(place))
            return place;
        var start = size / 2;
        while (Runtime.Current.Interface.IsOver(start) && start.Y < size.Y * (1 - Border))
            start.Y += size.Y * 0.05f;   // rewards may cover this part of the map
        hands.Drag(start, Vector2.Clamp((size / 2) - place, size * -LongestDrag, size * LongestDrag));
        return null;
    }

    private static bool IsInFirstWorld => Data.GetRecord().GetRecord(RecordType.CurrentWorld, 1) == (int)WorldType.World1;
}
