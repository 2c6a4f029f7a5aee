using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Navigation;
using Engine.Tweens;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Effects;

namespace Game.Places.BaseCamp;

/// <summary>
/// Builds the camp. All its pictures are drawn for the same screen of 1920 by 1080 pixels with the origin in the middle, so they lie
/// at the same place. Positions are given in pixels of that screen, with y down.
/// </summary>
public static class BaseCampScene
{
    public const string Key = "Scenes/BaseCamp";

    /// <summary>World units for each unit of the drawings: the camera shows eight units, and the screen has 1080 lines, 100 for each unit.</summary>
    private const float Scale = 8 / 10.8f;
    private const float Reach = 17.4f;   // how far the pictures reach up and down from the middle, in units of the drawings

    private const float ScreenWidth = 19.2f;

    private static readonly string[] scenery = ["backdrop", "night", "ground", "meadow"];   // "night" and "meadow" are only seen in tall windows, which show more above and below

    /// <summary>The layers of the camp from back to front. Some bring the picture of the paths that lead to them.</summary>
    private static readonly (string Layer, string? Path)[] layers =
    [
        ("aurora", null), ("balloon", null), ("garland", null), ("radio-mast", null), ("barracks", "paths-back"), ("lab", null), ("hangar", null),
        ("hammock", null), ("workshop", "paths"), ("kitchen", null), ("woodpile", null), ("cat", null), ("tent", null),
        ("signpost", null), ("garden", null), ("campfire", null), ("store", "paths-front"), ("training-ground", null), ("lanterns", null),
        ("flowers", null), ("fence", null), ("fireflies", null),
    ];

    private static readonly (float X, float Y)[] stars =
    [
        (-820, -420), (-560, -480), (-330, -390), (-90, -470), (130, -400), (340, -490), (520, -400), (880, -470),
        (-1200, -440), (1180, -430), (-700, -620), (-250, -640), (240, -620), (720, -650),
    ];

    private static readonly (float X, float Y)[] heroPlaces =
        [(-100, 255), (180, 255), (-245, 270), (40, 372), (-95, 365), (-350, 330), (330, 70), (140, 320)];

    private static readonly AnimatorController crafting = new AnimatorController()
        .State("Craft", new Clip(1)
            .Move("", Channel.ScaleX, Curves.Points(Ease.OutCubic, (0, 0.3f), (0.3f, 1), (1, 1.2f)))
            .Move("", Channel.ScaleY, Curves.Points(Ease.OutCubic, (0, 0.3f), (0.3f, 1), (1, 1.2f)))
            .Move("", Channel.Alpha, Curves.Points((0, 1), (0.6f, 1), (1, 0))));

    public static void Register() => Runtime.Current.Assets.AddScene(Key, Build);

    private static void Build(Scene scene)
    {
        var camp = new Entity("BaseCamp");
        camp.Transform.Position = BaseCampCamera.Place;
        camp.Transform.LocalScale = new Vector3(Scale);
        for (var i = 0; i < scenery.Length; i++)
            AddWide(camp, scenery[i], i - 100);
        AddSprite(camp, "high-sky", -100);   // not repeated at the sides: only tall windows reach so high, and they are narrow
        var sky = AddSprite(camp, "high-sky", -100);   // the same sky once more above it, mirrored, for the tallest windows
        sky.FlipX = sky.FlipY = true;
        sky.Transform.LocalPosition = new Vector3(0, 2 * Reach, 0);
        AddSprite(camp, "lake", -100);
        foreach (var (x, y) in stars)
            Scenery.Add(camp, "camp/stars", new Vector3(x / 100, -y / 100, 0), 1, SortingLayer.Ground, -70);
        Scenery.Add(camp, "camp/comet", new Vector3(-5, 4.6f, 0), 1, SortingLayer.Ground, -70);
        Scenery.Add(camp, "camp/moon", default, 1, SortingLayer.Ground, -60);   // unlike the sky, the moon is not repeated in wide windows
        for (var i = 0; i < layers.Length; i++)
        {
            var layer = new Entity(layers[i].Layer, camp);
            if (layers[i].Path is { } path)
                AddSprite(layer, path, -50 + i);
            Scenery.Add(layer, $"camp/{layers[i].Layer}", default, 1, SortingLayer.Ground, i);
            layer.Add(new ABaseCampLayer());
        }
        AddWide(camp, "bushes", 100);
        for (var i = 0; i < heroPlaces.Length; i++)
            At(camp, $"Hero {i + 1}", heroPlaces[i].X, heroPlaces[i].Y).Add(new ABaseCampPlayerSpawner());
        At(camp, "Meadow", -70, 325).Add(new NavigationArea { Size = new Vector2(6.2f, 1.5f) * Scale });   // where heroes stroll
        camp.Add(new ABaseCamp
        {
            operationRank = Bone("operationRank", -190, -100),
            training = Bone("training", 440, 196),
            armory = At(camp.FindChild("workshop")!, "armory", -692, -156).Add(new ABone()),   // belongs to the workshop, and so is hidden as long as the camp has no workshop
            fortune = At(camp.FindChild("kitchen")!, "fortune", 752, -100).Add(new ABone()),
            relic = At(camp.FindChild("lab")!, "relic", 255, -304).Add(new ABone()),
            barrack = Bone("barrack", -70, -280),
            gate = Gate(camp.FindChild("signpost")!),
            craftEffect = AddCraftEffect(camp),
        });
        scene.Add(camp);

        ALobbyDungeon Gate(Entity signpost) => signpost.Add(new ALobbyDungeon { uiNode = At(signpost, "gate", 470, -70).Add(new ABone()) });

        ABone Bone(string name, float x, float y) => At(camp, name, x, y).Add(new ABone());
    }

    // Repeats a picture, mirrored, at both sides for windows that are wider than the drawing.
    private static void AddWide(Entity camp, string picture, int order)
    {
        AddSprite(camp, picture, order);
        foreach (var side in (ReadOnlySpan<float>)[-ScreenWidth, ScreenWidth])
        {
            var copy = AddSprite(camp, picture, order);
            copy.FlipX = true;
            copy.Transform.LocalPosition = new Vector3(side, 0, 0);
        }
    }

    private static SpriteRenderer AddSprite(Entity parent, string picture, int order)
    {
        var renderer = new Entity(picture, parent).Add(new SpriteRenderer { Layer = SortingLayer.Ground, Order = order });
        renderer.SetSprite($"camp/{picture}");
        return renderer;
    }

    private static Entity AddCraftEffect(Entity camp)
    {
        var effect = At(camp, "CraftEffect", -190, 60);
        effect.Add(new SortingGroup { Layer = SortingLayer.Effect });
        effect.Add(new Animator { Controller = crafting });
        ReadOnlySpan<(string Sprite, float X, float Y, float Scale)> pictures =
            [("fx/light", 0, 0, 2), ("fx/sparks-2", 0, 1.2f, 2.4f), ("fx/smoke", -2.2f, -0.6f, 2.6f), ("fx/smoke", 2.1f, -0.5f, 2.9f), ("fx/smoke", 0, -0.9f, 3.2f)];
        foreach (var (sprite, x, y, scale) in pictures)
        {
            var part = new Entity(sprite, effect);
            part.Transform.SetLocalPlace(new Vector3(x, y, 0), 0, new Vector3(scale));
            part.Add(new SpriteRenderer()).SetSprite(sprite);
        }
        return effect;
    }

    private static Entity At(Entity camp, string name, float x, float y)
    {
        var place = new Entity(name, camp);
        place.Transform.LocalPosition = new Vector3(x / 100, -y / 100, 0);
        return place;
    }
}
