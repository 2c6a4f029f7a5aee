using System.Numerics;
using Engine.Drawing;
using Engine.Maps;
using Game.Characters;
using Game.Play.Cameras;
using Game.Rooms.Building;
using Game.UI.Summons;

namespace Game.Summons;

/// <summary>Builds the halls of the summons: the hero on the left, the portal on the right, and the way between them.</summary>
public static class SummonScene
{
    public const string Weapons = "Scenes/SummonWeapon";
    public const string Relics = "Scenes/SummonRelic";

    private const float Width = 30;        // wide windows see more
    private const float WallBottom = 1.25f;
    private const float Tile = 1.25f;
    private const float Lane = -1.75f;     // where everybody walks

    private static readonly RoomTheme theme = RoomTheme.Crypt;

    public static void Register()
    {
        Runtime.Current.Assets.AddScene(Weapons, scene => Build(scene, isForRelics: false));
        Runtime.Current.Assets.AddScene(Relics, scene => Build(scene, isForRelics: true));
        Runtime.Current.Assets.AddKit("MonsterDefence/", SummonKit.BuildCarrier);
    }

    private static void Build(Scene scene, bool isForRelics)
    {
        var hall = new Entity("SummonHall");
        hall.Transform.Position = DefenceCamera.Place;
        AddStone(hall);
        AddLights(hall);
        var portal = SummonKit.AddPortal(hall, new Vector2(4.2f, Lane));
        var (hero, monsters, wayOut) = (Bone("Hero", -4.25f), Bone("Monsters", 4.1f), Bone("Way out", -9));
        var (start, dead) = (Bone("Start line", 2.6f), Bone("Dead line", -2));
        var waiting = SummonKit.AddWaiting(hall, Lane);
        if (isForRelics)
        {
            hall.Add(new ARootSummonRelic { heroPosition = hero, monsterPosition = monsters, monsterMoveTo = wayOut, startLine = start, deadLine = dead, waiting = waiting });
            FrameworkScene.AddView<UIPageSummonRelic>(scene);
        }
        else
        {
            hall.Add(new ARootSummonWeapon { heroPosition = hero, monsterPosition = monsters, monsterMoveTo = wayOut, startLine = start, deadLine = dead, waiting = waiting, oneMoreAnis = [portal] });
        }
        scene.Add(hall);

        ABone Bone(string name, float x)
        {
            var place = new Entity(name, hall);
            place.Transform.LocalPosition = new Vector3(x, Lane, 0);
            return place.Add(new ABone());
        }
    }

    private static void AddStone(Entity hall)
    {
        var picture = new Entity("Stone", hall).Add(new MapPicture { Layer = SortingLayer.Ground });
        for (var x = -Width / 2; x < Width / 2; x += Tile)
        {
            for (var y = WallBottom; y > -6; y -= Tile)
                Lay(picture, $"dungeon/floor-{1 + (Math.Abs((int)((x * 7) + (y * 13))) % 6)}", new Vector2(x, y - Tile));
            for (var y = WallBottom; y < 6; y += 1.2f * Tile)
                Lay(picture, "dungeon/wall-front", new Vector2(x, y));
            Lay(picture, "dungeon/wall-shade", new Vector2(x, WallBottom - Tile));
        }
    }

    // With the lower left corner there.
    private static void Lay(MapPicture picture, string name, Vector2 corner)
    {
        if (theme.Find(name) is not { } sprite)
            return;
        var box = sprite.Box(SpriteRenderer.UnitSize);
        picture.Add(sprite, Matrix3x2.CreateTranslation(-box.Min) * Matrix3x2.CreateScale(Tile) * Matrix3x2.CreateTranslation(corner));
    }

    private static void AddLights(Entity hall)
    {
        hall.Add(new AmbientLight { Color = theme.Ambient, Area = Rect.Around(Vector2.Zero, new Vector2(Width, 12)) });
        foreach (var x in (ReadOnlySpan<float>)[-4.1f, -1.7f, 1.7f, 4.1f, -7.5f, 7.5f])
        {
            var torch = Hang(hall, "dungeon/torch", x);
            RoomLights.AddLamp(torch, theme, 1.6f, hangs: true);
        }
        Hang(hall, "dungeon/banner", -2.9f);
        Hang(hall, "dungeon/banner", 2.9f);
        RoomLights.AddLight(hall, new Vector2(0, Lane), theme.Lamp, 2.6f);
    }

    private static Entity Hang(Entity hall, string sprite, float x)
    {
        var thing = new Entity(sprite, hall);
        thing.Transform.SetLocalPlace(new Vector3(x, WallBottom + 0.6f, 0), 0, new Vector3(1.2f, 1.2f, 1));
        thing.Add(new SpriteRenderer { Layer = SortingLayer.Ground, Order = 1 }).SetSprite(sprite);
        return thing;
    }
}
