namespace Balance;

/// <summary>
/// The growth curve: what each dungeon requires and pays, in the units of the tables. A player's power is compared with the need of a
/// dungeon. d is the number of a dungeon from 1 to 60.
/// </summary>
internal static class Curve
{
    public const int Dungeons = 60;
    public const int WorldEnd = 30; // the last dungeon of the first world

    /// <summary>The dungeon whose clearing raises the camp from rank 1, 2, 3 …</summary>
    public static readonly int[] RankDungeon = [1, 2, 3, 4, 6, 8, 10, 12, 14, 16, 18, 21, 24, 27, 30, 36, 42, 48, 54];

    /// <summary>The highest training level at camp rank 1, 2, 3 … Reaching the last one takes an hour a day for a year, so that scrap stays useful.</summary>
    public static readonly int[] RankCap = [5, 8, 11, 14, 18, 22, 26, 30, 35, 40, 45, 50, 55, 60, 65, 72, 79, 86, 93, 250];

    /// <summary>
    /// PlayerAtkHighCap to PlayerAtkLowCap. More power than required gets no bonus here: its effect on damage and health is enough, and
    /// with a bonus nobody would have to dodge.
    /// </summary>
    public static readonly int[] PlayerAttack = [450, 650, 850, 1000, 1000, 1000, 1000];

    /// <summary>
    /// MobAtkHighCap to MobAtkLowCap. From the fourth area on a player whose power is much too low cannot afford mistakes. Monsters that only
    /// live longer would be dull, and whoever knows them would still win. In the first world it is less, because whoever plays for a whole first
    /// evening stands there with two thirds of the power asked for.
    /// </summary>
    public static int[] MonsterAttack(int d) => [Area(d) < 4 ? 1300 : d <= WorldEnd ? 6000 : 9000, 1000, 1000, 1000, 1000, 1000, 1000];

    private static readonly int[] goldByArea = [8, 11, 20, 40, 60, 85, 100, 115, 130, 150];

    /// <summary>The value rounded to a step, so that the tables have simple numbers.</summary>
    public static int Near(double value, int step = 10) => (int)(value / step + 0.5) * step;

    /// <summary>The area of a dungeon: 1 to 5 in the first world, 6 to 10 in the second, with six dungeons each.</summary>
    public static int Area(int d) => (d - 1) / 6 + 1;

    /// <summary>The place of a dungeon in its area, from 1 to 6. The sixth one has the boss.</summary>
    public static int Place(int d) => (d - 1) % 6 + 1;

    public static bool IsBoss(int d) => Place(d) == 6;

    public static int Stages(int d) => Area(d) == 1 ? 2 : 3;

    /// <summary>
    /// The rooms with monsters or traps that a player crosses in one stage. With the number of stages a run has 6 of them at first, 9 from
    /// dungeon 7 and 12 from dungeon 10 on.
    /// </summary>
    public static int Fights(int d) => d < 10 ? 3 : 4;

    /// <summary>The number of monsters in one fight.</summary>
    public static int Monsters(int d) => 6 + Area(d) / 2;

    // The power of a player who does everything that the first evening shows him, or a little less. It grows fast there, because the first
    // summons are worth more than everything before.
    private static readonly int[] firstEvening = [0, 70, 190, 250, 300, 400, 530, 590, 630, 680, 740, 820];

    // Makes monsters of the first dungeons more dangerous, so that a newcomer loses half of his health there. The sixth and the twelfth
    // have a boss for that. From the thirteenth on, on the second day, players are stronger than required.
    private static readonly double[] firstThreats = [0.8, 1.2, 1.4, 1.6, 1.5, 0.95, 1, 1.9, 1.7, 1.8, 1.6, 1, 1.5, 1.8, 1.8, 1.4, 1.4];

    // The same for all later dungeons without a boss, from the third area on, so that a player who never dodges loses most runs.
    private static readonly double[] threats = [1.25, 1.45, 1.65, 2.4, 2.1, 1.9, 1.6, 2.1];

    /// <summary>The power with which nine of ten runs succeed.</summary>
    public static int Need(int d)
    {
        if (d <= firstEvening.Length)
            return firstEvening[d - 1];
        int n = Math.Min(d, WorldEnd) - 1, m = Math.Max(0, d - WorldEnd);
        return Near(30 * n + 4.1 * n * n + 185 * m + 1.3 * m * m);
    }

    /// <summary>The health of monsters in per mille. It grows as fast as the hero can. The two functions below are in per mille too.</summary>
    public static int HealthUp(int d) => Near(1000 + 85 * (d - 1) - 0.72 * (d - 1) * (d - 1));

    public static int DamageUp(int d) => Near((1000 + 6 * (d - 1)) * (d <= firstThreats.Length ? firstThreats[d - 1] : IsBoss(d) ? 1 : threats[Area(d) - 3]));

    /// <summary>The damage of traps, relative to their basic 500.</summary>
    public static int TrapDamageUp(int d) => Near(160 + 2.5 * (d - 1));

    /// <summary>The measured time of a player with the required power who goes straight to the goal, with fights and the ways between them.</summary>
    public static double RunSeconds(int d) => Stages(d) * (Fights(d) * (15 + Monsters(d) * 1.6) + 30);

    /// <summary>The time limit for the third star, half as long again as a run. All these stars together open the second world.</summary>
    public static int StarSeconds(int d) => Near(RunSeconds(d) * 1.5);

    /// <summary>
    /// DiffHighCap, DiffVeryHard, DiffHard, 0, DiffEasy, DiffVeryEasy, DiffLowCap. At a boss, missing power counts only half, because it
    /// matters more in one long fight than in many short ones, and a player who has come through the other rooms should not fight the boss
    /// for an hour.
    /// </summary>
    public static int[] BreakPoints(int d)
    {
        var step = Math.Max(70, Near(Need(d) * (Area(d) < 4 ? 0.12 : 0.1)));
        int[] missing = IsBoss(d) ? [8 * step, 3 * step, 2 * step] : [4 * step, 2 * step, step];
        return [.. missing, 0, -step, -2 * step, -4 * step];
    }

    /// <summary>The gold of a medium monster, which is the unit of all prices within a run.</summary>
    public static int Gold(int area) => goldByArea[area - 1];

    /// <summary>The gold of a run: that of all monsters, and for each stage two plain chests worth ten monsters each.</summary>
    public static int RunGold(int d) => Stages(d) * (Fights(d) * Monsters(d) + 20) * Gold(Area(d));

    /// <summary>The scrap of a run. The player spends a quarter of the gold on the way and gets half of the rest as scrap.</summary>
    public static int RunScrap(int d) => RunGold(d) * 3 / 8;

    /// <summary>The camp rank of a player who has cleared this dungeon.</summary>
    public static int Rank(int topDungeon) => 1 + RankDungeon.Count(d => topDungeon >= d);

    /// <summary>The stars that a rank requires. Every player who has come so far has them: they show that stars matter, but hold no player back.</summary>
    public static int RankStars(int dungeon) => Math.Min(dungeon, WorldEnd);

    public static int RankPower(int dungeon) => dungeon < 6 ? 0 : Near(Need(dungeon) / 4.0);

    public static int DungeonOfRank(int rank) => rank < 2 ? 1 : RankDungeon[rank - 2];
}
