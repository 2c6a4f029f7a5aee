using Engine.Navigation;
using Engine.Physics;
using Game.Fights.Characters.Figures;
using Game.Rooms.Goals;
using Game.Rooms.Parts;

namespace Game.Rooms.Pigs;

/// <summary>Builds both pigs from their drawings: the small one for the pools, the big one where a map places it.</summary>
internal static class PigKit
{
    private const float BigMass = 50;

    public static void Register(Assets assets)
    {
        foreach (var key in new[] { "Monster/treasure-pig", "Monster/feast/treasure-pig" })
            assets.AddTemplate(key, () => BuildPig(key));
    }

    private static Entity BuildPig(string key)
    {
        var body = new FigureBody(key, key.ToLowerInvariant(), PigMotions.Pig);
        body.AddCollider("Monster", mass: 1);
        body.Root.Add(new NavigationAgent());
        body.Add(new ATreasurePig { rangeCheckSize = body.Radius, spawnSound = body.AddSound("spawnSound") });
        return body.Root;
    }

    public static void MakeBigPig(RoomPart part)
    {
        part.HasOwnLook = true;
        var key = part.Plan.Run.Area > RunPlace.FirstWorldAreas ? "Monster/feast/treasure-pig-big" : "Monster/treasure-pig-big";
        part.Link = find =>
        {
            if (find("startPath")?.Get<APath>() is not { } path || find("clear")?.Get<AClear>() is not { } clear)
                throw new InvalidDataException("A big pig needs its way and the exit behind it: startPath, clear");
            var body = new FigureBody(key, key.ToLowerInvariant(), PigMotions.Pig);
            var skin = body.AddCollider("Monster", BigMass);
            var touch = new Entity("Touch", body.Root) { Layer = PhysicsLayers.Index("Trigger") };
            touch.Add(new CircleCollider { Radius = skin.Radius, Offset = skin.Offset, IsTrigger = true });
            body.Root.SetParent(part.Entity, keepWorldPlace: false);
            body.Add(new ATreasureBigPig
            {
                startPath = path,
                clear = clear,
                touch = touch.Add(new ATrigger()),
                rangeCheckSize = body.Radius,
                spawnSound = body.AddSound("spawnSound"),
            });
        };
    }

    public static void MakePath(RoomPart part)
    {
        var path = part.Entity.Add(new APath());
        part.Link = find => path.next = find("next")?.Get<APath>();
    }
}
