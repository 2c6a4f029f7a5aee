using System.Numerics;
using Engine.Drawing;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Places.Summons;

namespace Game.Places.QuickRuns;

internal static class QuickDungeonScene
{
    public const int PictureWidth = 1260;
    public const int PictureHeight = 540;

    private const float Lane = -1.1f;

    private static readonly Vector3 place = new(0, -400, 0);
    private static readonly string[] monsters = ["bat", "goblin", "skeleton", "slime"];

    public static Entity Build()
    {
        var strip = new Entity("QuickDungeon");
        strip.Transform.Position = place;
        var area = FindTopArea();
        StoneHall.Build(strip, RoomTheme.OfArea(area), Lane);
        var lens = new Entity("Lens", strip);
        lens.Transform.LocalPosition = new Vector3(0, -0.2f, -10);
        strip.Add(new AQuickDungeon
        {
            cameraRT = lens.Add(new Camera { OrthographicSize = 1.6f, Enabled = false }),
            monsterPrefabs = [.. monsters.Select(name => AddMonster(strip, area > RunPlace.FirstWorldAreas ? "feast/" + name : name)).OfType<AMonsterQuickDungeon>()],
            playerSpawn = AddPlace(strip, "Hero", -2.1f),
            monsterSpawn = AddPlace(strip, "Monsters", 4.6f),
            deadLine = AddPlace(strip, "Way", -0.8f),
            fireLine = AddPlace(strip, "Fire line", 3),
        });
        return strip;
    }

    private static int FindTopArea() => !DataBase.HasLoaded ? 1
        : DataBase.Current.Tables.FindDungeon(DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0)).Area;

    private static AMonsterQuickDungeon? AddMonster(Entity strip, string name)
    {
        var monster = MonsterKit.BuildExtra<AMonsterQuickDungeon>(name);
        monster?.SetParent(strip, keepWorldPlace: false);
        return monster?.Get<AMonsterQuickDungeon>();
    }

    private static Transform AddPlace(Entity strip, string name, float x)
    {
        var entity = new Entity(name, strip);
        entity.Transform.LocalPosition = new Vector3(x, Lane, 0);
        return entity.Transform;
    }
}
