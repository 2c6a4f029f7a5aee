using Game.Rooms.Parts;

namespace Game.Rooms.Monsters;

/// <summary>Makes the monsters' places and waves of what the maps name.</summary>
internal static class MonsterParts
{
    public static void MakeSpawner(RoomPart part)
    {
        var monsterId = part.Plan.Run.ChooseMonster(part.Values.Text("monsterId", "0"));
        if (monsterId == 0)
            return;   // this dungeon has one less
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

    /// <summary>Its groups hang below it; those with the same number are the choices of one wave.</summary>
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
