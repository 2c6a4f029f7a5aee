namespace Game.Fights.Characters;

/// <summary>Receives the decisive moments in the clips of a monster.</summary>
public interface IMonsterAniEventListener
{
    /// <summary>Called when the monster has come out of the ground and begins to act.</summary>
    void Spawned();

    void AbleTarget(bool able);

    /// <summary>Called when the monster escapes through a portal.</summary>
    void Portal();

    /// <summary>Called at the end of the death clip: the monster can go back to its pool.</summary>
    void Release();
}
