namespace Game.Fights.Characters;

/// <summary>What the player sees above a character: its health, and signs of what happens to it.</summary>
public interface ICharacterHud
{
    /// <summary>Takes the parts of the display that a fight will need from their pools. <see cref="Release"/> gives them back.</summary>
    void Reserve();

    void Refresh();

    void ShowAlways();

    void ShowForMoment();

    /// <summary>Announces a boss that is about to appear.</summary>
    void Announce(int monsterId);

    /// <summary>Shows what belongs to the kind of monster: a mark for elites, a large health bar for bosses.</summary>
    void BeginFight(HitterType type, int monsterId);

    void SetVisible(bool visible);

    void ShowDamage(in HitInfo hit);

    void ShowPerfectReload();

    void Close();

    /// <summary>Called when the character goes back to its pool: gives back the parts of the display.</summary>
    void Release();
}

/// <summary>The view that makes and shows the displays above the characters.</summary>
public interface ICharacterHuds
{
    ICharacterHud Make(ACharacter owner);
}
