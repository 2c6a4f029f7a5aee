using Engine.Navigation;
using Game.Characters.Figures;
using Game.Rooms.Building;
using Game.Rooms.Goals;
using Game.Sound;

namespace Game.Characters.Pigs;

/// <summary>Builds pigs from their drawings: the small one for the pools, the big one where a map wants it.</summary>
internal static class PigKit
{
    public const string Small = "Monster/treasure-pig";
    private const string Big = "Monster/treasure-pig-big";
    private const float BigMass = 50;

    public static Entity BuildPig()
    {
        var body = new FigureBody(Small, "monster/treasure-pig", PigMotions.Pig);
        body.AddCollider("Monster", mass: 1);
        body.Root.Add(new NavigationAgent());
        body.Root.Add(new ATreasurePig
        {
            rangeCheckSize = body.Radius,
            shadow = body.Shadow,
            isDeadRotate = false,
            hitSound = SoundKit.AddAfx(body.Root, Small, "hitSound"),
            deadSound = SoundKit.AddAfx(body.Root, Small, "deadSound"),
            spawnSound = SoundKit.AddAfx(body.Root, Small, "spawnSound"),
        });
        return body.Root;
    }

    public static void MakeBigPig(RoomPart part)
    {
        part.HasOwnLook = true;
        part.Link = find =>
        {
            if (find("startPath")?.Get<APath>() is not { } path || find("clear")?.Get<AClear>() is not { } clear)
                throw new InvalidDataException("A big pig needs its way and the exit behind it: startPath, clear");
            var body = new FigureBody(Big, "monster/treasure-pig-big", PigMotions.Pig);
            body.AddCollider("Monster", BigMass);
            body.Root.SetParent(part.Entity, keepWorldPlace: false);
            body.Root.Add(new ATreasureBigPig
            {
                startPath = path,
                clear = clear,
                rangeCheckSize = body.Radius,
                shadow = body.Shadow,
                isDeadRotate = false,
                hitSound = SoundKit.AddAfx(body.Root, Big, "hitSound"),
                deadSound = SoundKit.AddAfx(body.Root, Big, "deadSound"),
                spawnSound = SoundKit.AddAfx(body.Root, Big, "spawnSound"),
            });
        };
    }

    public static void MakePath(RoomPart part)
    {
        var path = part.Entity.Add(new APath());
        part.Link = find => path.next = find("next")?.Get<APath>();
    }
}
