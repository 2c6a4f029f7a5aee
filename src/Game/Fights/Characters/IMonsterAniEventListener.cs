namespace Game.Fights.Characters;

/// <summary>Hears of the moments in a figure's clips that decide something.</summary>
public interface IMonsterAniEventListener
{
    /// <summary>It has come out of the ground and begins.</summary>
    void Spawned();

    void AbleTarget(bool able);

    /// <summary>It slips away.</summary>
    void Portal();

    /// <summary>Nothing more is to be seen of it.</summary>
    void Release();
}
