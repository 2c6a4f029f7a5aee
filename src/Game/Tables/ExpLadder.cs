namespace Game.Tables;

/// <summary>Finds the level that an amount of experience has reached. Each row of the ladder is a level, in table order.</summary>
internal static class ExpLadder
{
    /// <summary>
    /// Exactly enough experience completes a level. The last level keeps what is left over. If it needs no experience,
    /// everybody beyond the total reaches it.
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
