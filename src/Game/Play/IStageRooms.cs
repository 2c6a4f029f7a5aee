using System.Numerics;

namespace Game.Play;

/// <summary>The rooms of a stage with everything in them. A new object is made each time the dungeon mode begins.</summary>
public interface IStageRooms
{
    /// <summary>
    /// The state of the current room: Ready before the fight, Start while monsters are alive, then Clear, and Ready again when the
    /// doors are open.
    /// </summary>
    RoomState State { get; }

    /// <summary>The number of monsters that keep the room from being cleared.</summary>
    int LiveMonsterCount { get; }

    IRunItems Items { get; }

    /// <summary>Whether a monster can still fight or is yet to come. Dying monsters also count as alive, but no longer fight.</summary>
    bool HasFoes { get; }

    /// <summary>Called when the hero has been loaded, before the first room.</summary>
    void Begin();

    /// <summary>Loads a room of the stage. If the stage has no map yet, its first room is loaded.</summary>
    Task Load(int x, int y);

    Vector3 GetSpawnPosition();

    void StartRoom();

    void ClearRoom();

    void FinishRoom();

    /// <summary>Ends the fight of a room whose doors were opened during the fight. Returns false if there is no such fight.</summary>
    bool EndRoom();

    /// <summary>Called when the player has the controls; surprises such as treasure pigs may come from now on.</summary>
    void BeginVisit();

    /// <summary>Called in each frame of the visit.</summary>
    void Tick();

    void EndVisit();

    Task Unload();
}

/// <summary>The items that the player finds, uses and pays with during a run.</summary>
public interface IRunItems
{
    /// <summary>Lets an item jump from one place to another. The spawner id is that of the item's place on the map, 0 for loot.</summary>
    void SpawnItem(int spawnerId, int itemId, int amount, Vector3 from, Vector3 to);

    /// <summary>Takes some of an item from the player. Returns false when the player has too little of it.</summary>
    bool UseItem(int itemId, int amount);

    /// <summary>Whether loot is still flying to the hero.</summary>
    bool HasAcquireItems();

    /// <summary>Called at the end of a stage: books all loot that is still flying to the hero.</summary>
    void CollectAll();
}
