namespace Game.Fights.Characters;

/// <summary>What the player sees over a character: its health, and what happens to it.</summary>
public interface ICharacterHud
{
    /// <summary>Takes what it will need in a fight, so that it is there by then. <see cref="Release"/> gives it back.</summary>
    void Reserve();

    void Refresh();

    void ShowAlways();

    void ShowForMoment();

    /// <summary>A boss is on his way, and everybody waits for him.</summary>
    void Announce(int monsterId);

    /// <summary>Elites get a mark, bosses a bar of their own.</summary>
    void BeginFight(HitterType type, int monsterId);

    /// <summary>Hides everything for a while, or shows it again.</summary>
    void SetVisible(bool visible);

    void ShowDamage(in HitInfo hit);

    void ShowPerfectReload();

    void Close();

    /// <summary>The character goes back to its pool.</summary>
    void Release();
}

/// <summary>The view in which they are shown.</summary>
public interface ICharacterHuds
{
    ICharacterHud Make(ACharacter owner);
}
