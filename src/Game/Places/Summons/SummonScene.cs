using System.Numerics;
using Engine.Drawing;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Effects;

namespace Game.Places.Summons;

/// <summary>Builds the halls of the summons, with the hero on the left and the portal on the right.</summary>
public static class SummonScene
{
    public const string Weapons = "Scenes/SummonWeapon";
    public const string Relics = "Scenes/SummonRelic";

    private const float Lane = -1.75f;     // the height at which all figures walk

    private static readonly Color dusk = Color.Parse("6c62a4");   // darkens the hall, so that the monsters stand out

    /// <summary>Furniture above and below the hall, which only tall windows show. It is repeated on both sides of the middle.</summary>
    private static readonly (string Sprite, float X, float Y, float Size)[] furniture =
    [
        ("crypt-portrait", 1.4f, 6.2f, 1.5f), ("banner", 4.2f, 6.2f, 1.5f), ("torch", 2.8f, 7.9f, 1.2f), ("banner", 1.1f, 8.9f, 1.5f),
        ("candles", 1.4f, -6.2f, 1), ("crypt-urn", 2.9f, -6.3f, 1.1f), ("crypt-bust", 4.5f, -6.4f, 1.3f), ("candles", 2.1f, -8.4f, 1), ("crypt-tomb", 4, -8.9f, 1.3f),
    ];

    /// <param name="addRelicView">adds the view that lies over the hall for relics</param>
    public static void Register(Action<Scene> addRelicView)
    {
        Runtime.Current.Assets.AddScene(Weapons, scene => Build(scene, isForRelics: false));
        Runtime.Current.Assets.AddScene(Relics, scene =>
        {
            Build(scene, isForRelics: true);
            addRelicView(scene);
        });
        Runtime.Current.Assets.AddKit("MonsterDefence/", SummonKit.BuildCarrier);
    }

    private static void Build(Scene scene, bool isForRelics)
    {
        var hall = new Entity("SummonHall");
        hall.Transform.Position = DefenceCamera.Place;
        var theme = RoomTheme.OfArea(1) with { Ambient = dusk };
        StoneHall.Build(hall, theme, Lane);
        foreach (var (sprite, x, y, size) in furniture)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                var thing = Scenery.Add(hall, $"dungeon/{sprite}", new Vector3(side * x, y, 0), size, SortingLayer.Ground, 1);
                if (sprite is "torch" or "candles")
                    Lamps.AddLamp(thing, theme, 1.6f, hangs: sprite == "torch");
            }
        }
        var portal = SummonKit.AddPortal(hall, new Vector2(4.2f, Lane));
        var (hero, monsters, wayOut) = (Bone("Hero", -4.25f), Bone("Monsters", 4.1f), Bone("Way out", -9));
        var (start, dead) = (Bone("Start line", 2.6f), Bone("Dead line", -2));
        var waiting = SummonKit.AddWaiting(hall, Lane);
        if (isForRelics)
            hall.Add(new ARootSummonRelic { heroPosition = hero, monsterPosition = monsters, monsterMoveTo = wayOut, startLine = start, deadLine = dead, waiting = waiting });
        else
            hall.Add(new ARootSummonWeapon { heroPosition = hero, monsterPosition = monsters, monsterMoveTo = wayOut, startLine = start, deadLine = dead, waiting = waiting, oneMoreAnis = [portal] });
        scene.Add(hall);

        ABone Bone(string name, float x)
        {
            var place = new Entity(name, hall);
            place.Transform.LocalPosition = new Vector3(x, Lane, 0);
            return place.Add(new ABone());
        }
    }
}
