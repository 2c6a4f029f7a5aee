using System.Numerics;
using Game.Fights.Characters.Monsters;
using Game.Places.WorldMap.Building;

namespace Game.Play.CutScenes;

/// <summary>Builds the scenes that frame a run.</summary>
public static class CutSceneKit
{
    private static readonly (string Monster, Vector3 Place)[] welcome =
    [
        ("skeleton", new(2.6f, 0.4f, 0)), ("ghost", new(-2.5f, -0.5f, 0)),
    ];

    /// <summary>For the scene of a run; it is off until it plays.</summary>
    public static AHelicopterCutScene Build()
    {
        var stage = new Entity("HelicopterCutScene");
        foreach (var (name, place) in welcome)
        {
            if (MonsterKit.BuildExtra<AMonsterCutScene>(name) is not { } monster)
                continue;
            monster.SetParent(stage, keepWorldPlace: false);
            monster.Transform.LocalPosition = place;
        }
        return stage.Add(new AHelicopterCutScene { helicopter = WorldMapParts.Helicopter(stage) });
    }
}
