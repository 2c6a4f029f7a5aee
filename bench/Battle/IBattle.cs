namespace Battle;

/// <summary>One version of the battle: 60 monsters chase a hero who fires 300 shots.</summary>
internal interface IBattle
{
    int Steps { get; }

    /// <summary>Monsters struck, walls struck, and looks that found the hero.</summary>
    (int MonsterHits, int WallHits, int Sightings) Work { get; }

    void Step();
}
