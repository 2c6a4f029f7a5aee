namespace Game.Fights.Characters;

/// <summary>What the player sees above a character: its health, and signs of what happens to it.</summary>
public interface ICharacterHud
{
    /// <summary>Takes from the pools what a fight will need. <see cref="Release"/> gives it back.</summary>
    void Reserve();

    void Refresh();

    void ShowAlways();

    void ShowForMoment();

    /// <summary>Announces a boss that is about to appear.</summary>
    void Announce(int monsterId);

    /// <summary>Elites get a mark, bosses a large health bar.</summary>
    void BeginFight(HitterType type, int monsterId);

    void SetVisible(bool visible);

    void ShowDamage(in HitInfo hit);

    void ShowPerfectReload();

    void Close();

    /// <summary>Called when the character goes back to its pool.</summary>
    void Release();
}

/// <summary>The view that makes and shows the displays above the characters.</summary>
public interface ICharacterHuds
{
    ICharacterHud Make(ACharacter owner);
}
