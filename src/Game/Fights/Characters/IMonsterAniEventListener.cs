namespace Game.Fights.Characters;

/// <summary>Receives the decisive moments in the clips of a monster.</summary>
public interface IMonsterAniEventListener
{
    /// <summary>The monster has come out of the ground and begins to act.</summary>
    void Spawned();

    void AbleTarget(bool able);

    /// <summary>The monster escapes through a portal.</summary>
    void Portal();

    /// <summary>The death clip is over, and the monster can go back to its pool.</summary>
    void Release();
}
