using System.Numerics;
using Game.Fights.Characters.Monsters;
using Game.Places.WorldMap.Building;

namespace Game.Play.CutScenes;

public static class CutSceneKit
{
    private const string Monsters = "Monster/";

    /// <summary>The monsters that wait where the hero lands: the number of each among the monsters of the area, and its place.</summary>
    private static readonly (int Monster, Vector3 Place)[] welcome = [(1, new(-0.4f, -1.9f, 0)), (3, new(-2.5f, -0.5f, 0))];

    /// <summary>Builds the helicopter scene of a run, which stays switched off until it is played.</summary>
    public static AHelicopterCutScene Build()
    {
        var stage = new Entity("HelicopterCutScene");
        foreach (var (number, place) in welcome)
        {
            if (MonsterKit.BuildExtra<AMonsterCutScene>(FindLocal(number)) is not { } monster)
                continue;
            monster.SetParent(stage, keepWorldPlace: false);
            monster.Transform.LocalPosition = place;
        }
        return stage.Add(new AHelicopterCutScene { helicopter = WorldMapParts.Helicopter(stage) });
    }

    private static string FindLocal(int number)
    {
        var path = DataBase.HasLoaded ? DataBase.Current.Tables.FindMonsterNew(RunPlace.Current().FindLocal(number)).Path : null;
        return path?.StartsWith(Monsters, StringComparison.Ordinal) == true ? path[Monsters.Length..] : "skeleton";
    }
}
