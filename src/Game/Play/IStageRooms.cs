using System.Numerics;

namespace Game.Play;

/// <summary>The rooms of a stage, with all that lives and lies there. Each entry of the mode has its own.</summary>
public interface IStageRooms
{
    /// <summary>What goes on in the current room: Start until nobody is left, then Clear. It is Ready before, and again once the way on is open.</summary>
    RoomState State { get; }

    /// <summary>Who is still to be beaten before it is clear.</summary>
    int LiveMonsterCount { get; }

    /// <summary>Whether any of them can still fight, or is yet to come: the others only lie there.</summary>
    bool HasFoes { get; }

    /// <summary>Called when the hero is there, before the first room.</summary>
    void Begin();

    /// <summary>Loads a room of the stage, or the ready room while there is no map.</summary>
    Task Load(int x, int y);

    /// <summary>Where the hero comes in.</summary>
    Vector3 GetSpawnPosition();

    void StartRoom();

    void ClearRoom();

    void FinishRoom();

    /// <summary>Nobody is left in a room that was finished before its fight was over; false when there was no such fight.</summary>
    bool EndRoom();

    /// <summary>The player has the controls in his hands: from now on surprises may come.</summary>
    void BeginVisit();

    /// <summary>Once a frame of such a visit.</summary>
    void Tick();

    void EndVisit();

    /// <summary>Lets something jump out; the spawner is the place of the map that it belongs to, 0 for loot.</summary>
    void SpawnItem(int spawnerId, int itemId, int amount, Vector3 from, Vector3 to);

    /// <summary>Pays with something that the player has; false when there is none of it, or not enough gold.</summary>
    bool UseItem(int itemId, int amount);

    /// <summary>Whether loot is still on its way to the hero.</summary>
    bool HasAcquireItems();

    /// <summary>The stage ends: what is still on its way has arrived.</summary>
    void CollectAll();

    Task Unload();
}
