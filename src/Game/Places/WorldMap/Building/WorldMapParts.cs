using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;
using Game.Places.WorldMap.Travel;
using Game.Sound;

namespace Game.Places.WorldMap.Building;

internal static class WorldMapParts
{
    private static readonly AnimatorController bob = new AnimatorController()
        .State("Bob", new Clip(1.2f, loops: true).Move("Picture", Channel.Y, Curves.Wave(0.12f)));

    private static readonly AnimatorController open = new AnimatorController()
        .State("Open", new Clip(0.6f)
            .Move("", Channel.ScaleX, Curves.Points(Ease.OutCubic, (0, 0.5f), (0.55f, 1.25f), (0.8f, 0.93f), (1, 1)))
            .Move("", Channel.ScaleY, Curves.Points(Ease.OutCubic, (0, 0.5f), (0.55f, 1.25f), (0.8f, 0.93f), (1, 1))));

    private static readonly AnimatorController disappear = new AnimatorController()
        .Trigger("Disappear")
        .State("Hide", new Clip(3, loops: true).Move("Picture", Channel.X, Curves.Wave(0.15f)))
        .State("Disappear", new Clip(1)
            .Move("", Channel.Alpha, Curves.Line(1, 0))
            .Move("Picture", Channel.ScaleX, Curves.Line(1, 1.5f))
            .Move("Picture", Channel.ScaleY, Curves.Line(1, 1.5f)))
        .When("Hide", "Disappear", "Disappear");

    /// <summary>Adds a picture with its origin at a place. A negative scale mirrors it.</summary>
    public static SpriteRenderer Sprite(
        Entity parent, string sprite, Vector3 place = default, float scale = 1, SortingLayer layer = SortingLayer.Default, int order = 0)
    {
        var entity = new Entity(sprite, parent);
        entity.Transform.SetLocalPlace(place, 0, new Vector3(MathF.Abs(scale)));
        var renderer = entity.Add(new SpriteRenderer { Layer = layer, Order = order, FlipX = scale < 0 });
        renderer.SetSprite(sprite);
        return renderer;
    }

    /// <summary>Adds an arrow or pin that moves up and down over a node.</summary>
    public static Entity Marker(Entity parent, string name, string sprite)
    {
        var marker = new Entity(name, parent);
        marker.Add(new SortingGroup { Layer = SortingLayer.Effect });
        marker.Add(new Animator { Controller = bob });
        Sprite(marker, sprite, new Vector3(0, 1.75f, 0)).Entity.Name = "Picture";
        marker.SetActive(false);
        return marker;
    }

    public static void AddOpening(Entity entity) => entity.Add(new Animator { Controller = open, Enabled = false });

    public static void AddDisappearing(Entity entity) => entity.Add(new Animator { Controller = disappear });

    public static AHelicopter Helicopter(Entity parent)
    {
        var helicopter = new Entity("Helicopter", parent);
        helicopter.Add(new SortingGroup { Layer = SortingLayer.UI });
        var shadow = Sprite(helicopter, "fx/shadow", new Vector3(0, -0.1f, 0), 1.4f);
        shadow.Order = -1;
        var root = new Entity("Root", helicopter);
        var model = new Entity("Model", root);
        Sprite(model, "map/helicopter", new Vector3(0, 0.9f, 0));
        var rope = new Entity("Rope", root);
        rope.Add(new LineRenderer { StartWidth = 0.05f, EndWidth = 0.05f, StartColor = Color.Parse("#a86e52"), EndColor = Color.Parse("#a86e52") });
        var route = new Entity("Route", helicopter).Add(new LineRenderer { StartWidth = 0.03f, EndWidth = 0.09f, StartColor = Color.Parse("#ffffff80"), EndColor = Color.White });
        SoundKit.AddSound(helicopter, nameof(AHelicopter), "flySound", isPlaced: true);
        return helicopter.Add(new AHelicopter { model = model, root = root, rope = rope.Add(new ARope()), lineRenderer = route });
    }
}
