namespace Game.Tables;

/// <summary>Finds the level that an amount of experience has reached. Each row of the ladder is a level, in table order.</summary>
internal static class ExpLadder
{
    /// <summary>
    /// Returns the level that the experience has reached. Exactly enough experience completes a level. On the last level experience goes on adding up. A last
    /// level that needs no experience is reached as soon as the level before is completed.
    /// </summary>
    public static (int Level, int ExpInLevel, int ExpOfLevel) Climb<TRow>(
        IEnumerable<TRow> rungs, Func<TRow, (int Level, int Exp)> read, int exp, int startLevel = 1)
    {
        var (level, expOfLevel) = (startLevel, 0);
        foreach (var rung in rungs)
        {
            (level, expOfLevel) = read(rung);
            if (exp < expOfLevel)
                break;
            exp -= expOfLevel;
        }
        return (level, exp, expOfLevel);
    }
}
