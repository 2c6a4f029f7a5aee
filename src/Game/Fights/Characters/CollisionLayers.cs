using System.Numerics;
using Engine.Physics;

namespace Game.Fights.Characters;

/// <summary>The physics layers of fights, which decide who bumps into whom and what shots can hit.</summary>
public static class CollisionLayers
{
    public static readonly int Player = PhysicsLayers.Index("Player");
    public static readonly int Vehicle = PhysicsLayers.Index("Vehicle");   // the layer of the helicopter, which carries the hero over walls
    public static readonly int Monster = PhysicsLayers.Index("Monster");
    public static readonly int Ghost = PhysicsLayers.Index("Ghost");     // monsters that go through walls
    public static readonly int Wall = PhysicsLayers.Index("Wall");
    public static readonly int Object = PhysicsLayers.Index("Object");
    public static readonly int Shield = PhysicsLayers.Index("Shield");   // the layer of the shields that monsters hold: they stop the hero's shots and nothing else
    public static readonly int Dead = PhysicsLayers.Index("Dead");

    public static readonly int MonsterMask = (1 << Monster) | (1 << Ghost);
    public static readonly int PlayerMask = (1 << Player) | (1 << Vehicle);
    public static readonly int WallMask = 1 << Wall;
    public static readonly int ObjectMask = 1 << Object;
    public static readonly int CharacterMask = PlayerMask | MonsterMask;
    public static readonly int MonsterObjectMask = MonsterMask | ObjectMask;
    public static readonly int PlayerObjectMask = PlayerMask | ObjectMask;
    public static readonly int MonsterWallMask = MonsterMask | WallMask;
    public static readonly int PlayerWallMask = PlayerMask | WallMask;
    public static readonly int MonsterWallObjectMask = MonsterMask | WallMask | ObjectMask | (1 << Shield);
    public static readonly int PlayerWallObjectMask = PlayerMask | WallMask | ObjectMask;
    public static readonly int AllMask = CharacterMask | WallMask | ObjectMask;

    /// <summary>Sets which layers touch each other. Hero and monsters pass through each other, so that a crowd cannot lock the hero in.</summary>
    public static void SetUp() => Runtime.Current.Physics.SetMeetings(
        ("Player", "Wall"), ("Player", "Object"), ("Player", "Hole"),
        ("Monster", "Monster"), ("Monster", "Wall"), ("Monster", "Object"),
        ("Object", "Object"), ("Object", "Wall"), ("Dead", "Wall"),
        ("Damage", "Ghost"), ("Damage", "Vehicle"), ("Detector", "Ghost"),
        ("Prop", "Prop"), ("Prop", "Wall"), ("Prop", "Object"), ("Doorway", "Object"),
        ("Grenade", "Wall"), ("Grenade", "Object"),
        ("Damage", "Player"), ("Damage", "Monster"), ("Damage", "Wall"), ("Damage", "Object"), ("Damage", "Shield"),
        ("Trap", "Player"), ("Trap", "Monster"),
        ("Trigger", "Player"), ("Detector", "Monster"));

    public static bool IsWallBetween(Vector2 from, Vector2 to) => Runtime.Current.Physics.Raycast(from, to - from, Vector2.Distance(from, to), WallMask, out _);

    /// <summary>
    /// The layers that the shots of a side can hit, walls included. Side 1 is the hero's, 2 the monsters'; shots without a side (null) hit everybody.
    /// </summary>
    public static int GetHitMaskWithWalls(int? side) => side switch
    {
        1 => MonsterWallObjectMask,
        2 => PlayerWallObjectMask,
        _ => AllMask,
    };

    /// <summary>The same as <see cref="GetHitMaskWithWalls"/>, but without walls and objects.</summary>
    public static int GetHitMask(int? side) => side switch
    {
        1 => MonsterMask,
        2 => PlayerMask,
        _ => CharacterMask,
    };
}
