using Game.Rooms.Parts;

namespace Game.Rooms.Monsters;

/// <summary>Builds the monster spawners and waves of the maps.</summary>
internal static class MonsterParts
{
    public static void MakeSpawner(RoomPart part)
    {
        var monsterId = part.Plan.Run.ChooseMonster(part.Values.Text("monsterId", "0"));
        if (monsterId == 0)
            return;   // this dungeon has no monster here
        part.Entity.Add(new AMonsterSpawner
        {
            monsterId = monsterId,
            spawnDelay = part.Values.Number("spawnDelay"),
            spawnRandomDelay = part.Values.Number("spawnRandomDelay", 1),
            setupSpawn = part.Values.Flag("setupSpawn"),
            runningMonster = part.Values.Flag("runningMonster"),
            bystander = part.Values.Flag("bystander"),
        });
        if (part.Values.Has("spawnerLayer"))
            part.Entity.Add(new AMonsterSpawnerLayer { spawnerLayer = part.Values.Whole("spawnerLayer") });
    }

    public static void MakeGroup(RoomPart part) => part.Entity.Add(new AMonsterSpawnerGroup());

    /// <summary>Groups of the map that have the same number are alternatives for one wave.</summary>
    public static void MakeProcessor(RoomPart part)
    {
        var processor = part.Entity.Add(new AMonsterSpawnerProcessor());
        part.Link = _ => processor.steps = [.. part.FindChildren()
            .Where(child => child.Entity.Get<AMonsterSpawnerGroup>() != null)
            .GroupBy(child => child.Values.Whole("step"))
            .OrderBy(step => step.Key)
            .Select(step => new AMonsterSpawnerProcessor.Step
            {
                group = [.. step.Select(child => child.Entity.Get<AMonsterSpawnerGroup>()!)],
                nextSec = step.Max(child => child.Values.Number("nextSec")),
            })];
    }
}
