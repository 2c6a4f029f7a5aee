using System.Numerics;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Effects;

namespace Game.Places.Summons;

/// <summary>Builds the halls of the summons: the hero on the left, the portal on the right, and the way between them.</summary>
public static class SummonScene
{
    public const string Weapons = "Scenes/SummonWeapon";
    public const string Relics = "Scenes/SummonRelic";

    private const float Lane = -1.75f;     // where everybody walks

    private static readonly Color dusk = Color.Parse("6c62a4");   // so that all eyes are on what comes

    /// <param name="addRelicView">adds the view that lies over the hall of the relics</param>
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
        StoneHall.Build(hall, RoomTheme.OfArea(1) with { Ambient = dusk }, Lane);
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
