namespace Game.Tables;

/// <summary>Finds the level that an amount of experience has reached. The rungs stand in table order.</summary>
internal static class ExpLadder
{
    /// <summary>
    /// Exactly enough experience completes a level. Past the last rung its level stays, with what is left over; a last
    /// rung without experience is so the top that everybody above the total reaches.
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
