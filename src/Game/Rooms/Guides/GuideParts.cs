using System.Numerics;
using Engine.Drawing;
using Game.Rooms.Parts;

namespace Game.Rooms.Guides;

/// <summary>Builds the places of the maps to which the player is led, and the arrows.</summary>
internal static class GuideParts
{
    private const float ArrowDistance = 1.7f;   // how far the arrow is from the hero: outside of his health bar

    public static void MakePoint(RoomPart part)
    {
        part.AddOwnTrigger();
        part.Entity.Add(new ATriggerIndicatorTarget
        {
            indicatorPath = part.Values.Text("indicatorPath", "Indicator/Indicator"),
            activeFinish = part.Values.Flag("activeFinish"),
        });
    }

    /// <param name="name">the part of the key after "Indicator/"</param>
    public static Entity? BuildIndicator(string name)
    {
        var picture = name switch
        {
            "Indicator" => "icon/door",
            "Indicator_Wheel" => "icon/wheel",
            "Indicator_Monster" => "icon/skull",
            "Indicator_Pig" => "pickup/gold-pile",
            _ => "",
        };
        if (picture.Length == 0)
            return null;
        var root = new Entity("Indicator/" + name);
        var turning = new Entity("Rotate", root);
        AddPicture(turning, "icon/play", ArrowDistance);
        var icon = AddPicture(turning, picture, ArrowDistance - 0.4f);
        root.Add(new AIndicator { rotate = turning.Transform, icon = icon.Transform, picture = icon.Get<SpriteRenderer>()! });
        return root;
    }

    private static Entity AddPicture(Entity parent, string sprite, float distance)
    {
        var picture = new Entity(sprite, parent);
        picture.Transform.LocalPosition = new Vector3(distance, 0, 0);
        picture.Add(new SpriteRenderer { Layer = SortingLayer.UI }).SetSprite(sprite);
        return picture;
    }
}
