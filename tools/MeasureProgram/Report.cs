/*
 * Writes the results as Markdown tables to the console. Each public method groups the runs by what
 * its table compares, a place, a boss or a gun, makes one row of each group from the stays of its
 * runs, and ends with the runs that had trouble or with further tables. Print and PrintBosses take
 * settings from the first run, so the list must not be empty and its runs must share them.
 */
namespace MeasureProgram;

/// <summary>Prints the results of many runs, as tables for docs/balance.md.</summary>
internal static class Report
{
    private const int Outlier = 3;   // times the health lost in similar rooms

    public static void Print(List<Run> runs, bool hasRooms)
    {
        Write($"| dungeon | power | won | a fight | longest | life a fight | boss | died in | takes most life |");
        Write($"|---|---|---|---|---|---|---|---|---|");
        foreach (var group in runs.GroupBy(run => (run.Order.Dungeon, run.Order.Strength)))
        {
            var stays = group.SelectMany(run => run.Stays).ToList();
            // Rooms without a fight are left out, as they would pull the averages down, and the
            // bosses get a column of their own.
            var (fights, bosses) = (stays.Where(stay => stay.FightSeconds > 0 && stay.Type != RoomType.Boss).ToList(), stays.Where(stay => stay.Type == RoomType.Boss).ToList());
            // The runs are averaged for each room first. So "longest" is the room with the highest
            // mean, not the longest single fight: a room that took 10 s and 30 s counts as 20 s.
            var rooms = fights.GroupBy(stay => stay.Room).Select(room => (Name: room.Key, Lost: room.Average(stay => stay.HealthLost), Seconds: room.Average(stay => stay.FightSeconds))).ToList();
            // A lost run is taken to have ended in the room of its last stay; one without stays
            // names no room. DefaultIfEmpty gives 0 s where there was no ordinary fight.
            Write($"| {group.Key.Dungeon} | {group.Max(run => run.Power)} | {group.Count(run => run.IsWon)} of {group.Count()}{(group.First().Floors > 0 ? $", {group.Average(run => run.Floors):0.0} floors" : "")} "
                + $"| {Mean(fights, stay => stay.FightSeconds):0} s | {rooms.Select(room => room.Seconds).DefaultIfEmpty().Max():0} s | {Mean(fights, stay => stay.HealthLost):0.00} "
                + $"| {(bosses.Count > 0 ? $"{Mean(bosses, stay => stay.FightSeconds):0} s, {Mean(bosses, stay => stay.HealthLost):0.00}" : "")} "
                + $"| {string.Join(", ", group.Where(run => !run.IsWon && run.Stays.Count > 0).GroupBy(run => run.Stays[^1].Room).OrderByDescending(room => room.Count()).Select(room => $"{room.Key} {room.Count()}"))} "
                + $"| {string.Join(", ", rooms.OrderByDescending(room => room.Lost).Take(2).Select(room => $"{room.Name} {room.Lost:0.00}"))} |");
        }
        PrintTrouble(runs);
        if (runs[0].Order.IsNew)
            PrintTension(runs);
        if (hasRooms)
            PrintRooms(runs);
    }

    // Prints how near a newcomer comes to losing, and the causes.
    private static void PrintTension(List<Run> runs)
    {
        Write("\n| dungeon | minutes | least health left: usually | at worst | lives lost to |\n|---|---|---|---|---|");
        foreach (var dungeon in runs.GroupBy(run => run.Order.Dungeon))
        {
            // Sorted from the lowest, so the middle entry is the usual one and the first the
            // worst. Of 6 runs the middle is index 3, the fourth lowest.
            var lowest = dungeon.Select(run => run.LowestHealth).Order().ToList();
            Write($"| {dungeon.Key} | {dungeon.Average(run => run.Seconds) / 60:0.0} | {lowest[lowest.Count / 2]:0%} | {lowest[0]:0%} | {Wounds([.. dungeon])} |");
        }
    }

    /// <param name="runs">for each player several tries, and one fight of a player who knows the boss by heart</param>
    public static void PrintBosses(List<Run> runs)
    {
        Write($"| boss | won at try {string.Join(" | ", Enumerable.Range(1, runs[0].Order.BossTries))} | by heart | a fight | idle | lives lost at the first try | by heart |");
        // Six columns stand beside those of the tries, so 3 tries need 9 separators. The count
        // must follow the header above.
        Write($"|{string.Concat(Enumerable.Repeat("---|", runs[0].Order.BossTries + 6))}");
        foreach (var boss in runs.GroupBy(run => (run.Order.Dungeon, run.Order.Strength, run.Order.Gun)).OrderBy(boss => boss.Key))
        {
            // A run's number is its position among the runs with the same seed, so they must
            // arrive in the order in which they were played. With 3 tries, 0 to 2 are the tries
            // and 3 is the fight by heart. The lookup keeps its keys in the order of their first
            // appearance, which gives the order of the columns.
            var tries = boss.GroupBy(run => run.Order.Seed).SelectMany(player => player.Select((run, number) => (Run: run, Number: number))).ToLookup(one => one.Number, one => one.Run);
            // The highest id is taken so that a run whose Gun was left at its default does not
            // decide while another run has one. Without a path, nothing is added to the name.
            var gun = boss.MaxBy(run => run.Gun.Id)!.Gun.Path?.Replace("Weapon/", " with ", StringComparison.Ordinal);
            Write($"| {boss.Key.Dungeon}{(boss.Key.Strength > 0 ? $"@{boss.Key.Strength}" : "")} {boss.SelectMany(run => run.Stays).Select(stay => stay.Room).FirstOrDefault()}{gun} "
                + $"| {string.Join(" | ", tries.Select(all => $"{all.Count(run => run.IsWon)} of {all.Count()}"))} "
                + $"| {Mean([.. boss.SelectMany(run => run.Stays)], stay => stay.FightSeconds):0} s | {Mean([.. boss.SelectMany(run => run.Stays)], stay => stay.IdleSeconds):0.0} s | {Wounds([.. tries[0]])} | {Wounds([.. tries[tries.Count - 1]])} |");
        }
        PrintTrouble(runs);
    }

    /// <summary>Prints each gun compared with the others of its grade.</summary>
    public static void PrintGuns(List<Run> runs)
    {
        Write("| gun | grade | won | a fight | life a fight | in a fever | hurt by |");
        Write("|---|---|---|---|---|---|---|");
        foreach (var gun in runs.GroupBy(run => run.Order.Gun).OrderBy(gun => gun.Max(run => run.Gun.Grade)).ThenBy(gun => gun.Key))
        {
            var (row, stays) = (gun.MaxBy(run => run.Gun.Id)!.Gun, gun.SelectMany(run => run.Stays).ToList());
            // The share of fever is the sum of all fever over the sum of all fights, so long
            // fights weigh more: 2 s of 10 and 18 s of 30 give 50%, not the 40% of averaged
            // shares.
            Write($"| {gun.Key} {row.Path?.Replace("Weapon/", "", StringComparison.Ordinal)} | {row.Grade} | {gun.Count(run => run.IsWon)} of {gun.Count()} "
                + $"| {Mean(stays, stay => stay.FightSeconds):0} s | {Mean(stays, stay => stay.HealthLost):0.00} | {stays.Sum(stay => stay.FeverSeconds) / stays.Sum(stay => stay.FightSeconds):0%} | {Wounds([.. gun])} |");
        }
        PrintTrouble(runs);
    }

    // The damage by weapons, the worst first.
    private static string Wounds(List<Run> runs) => string.Join(", ", runs.SelectMany(run => run.Stays).SelectMany(stay => stay.Wounds)
        .GroupBy(wound => wound.Key, wound => wound.Value / runs.Count).OrderByDescending(wound => wound.Sum()).Take(4).Select(wound => $"{wound.Key} {wound.Sum():0.00}"));

    /// <summary>
    /// The order is printed whole, with its seed and settings, which tells what to play to see the
    /// trouble again.
    /// </summary>
    private static void PrintTrouble(List<Run> runs)
    {
        foreach (var run in runs.Where(run => run.Trouble.Length > 0))
            Write($"{run.Order}: {run.Trouble}");
    }

    // Prints each room compared with the others of its area.
    private static void PrintRooms(List<Run> runs)
    {
        Write($"\n| area | room | visits | fight | life lost | |\n|---|---|---|---|---|---|");
        // The whole division puts dungeons 1 to 6 into area 1 and 7 to 12 into area 2. Numbers
        // above 60 are areas of their own.
        foreach (var area in runs.SelectMany(run => run.Stays.Select(stay => (Area: run.Order.Dungeon > 60 ? run.Order.Dungeon : (run.Order.Dungeon + 5) / 6, Stay: stay))).GroupBy(pair => pair.Area))
        {
            var rooms = area.GroupBy(pair => (pair.Stay.Room, pair.Stay.Type)).OrderByDescending(room => room.Average(pair => pair.Stay.HealthLost)).ToList();
            // Bosses are left out, or their greater damage would raise the measure for ordinary
            // rooms. This is a mean over visits, so a room that is visited often weighs more.
            var usual = Mean(area.Where(pair => pair.Stay.Type != RoomType.Boss).ToList(), pair => pair.Stay.HealthLost);
            foreach (var room in rooms)
            {
                var lost = room.Average(pair => pair.Stay.HealthLost);
                // With a usual loss of 0.05, an ordinary room gets its mark above 0.15. A boss
                // gets none.
                Write($"| {area.Key} | {room.Key.Room} | {room.Count()} | {room.Average(pair => pair.Stay.FightSeconds):0} s | {lost:0.00} | {(room.Key.Type != RoomType.Boss && lost > Outlier * usual ? "!" : "")} |");
            }
        }
    }

    /// <summary>
    /// Average would throw on an empty list; DefaultIfEmpty makes the mean of nothing 0.
    /// </summary>
    private static double Mean<T>(List<T> all, Func<T, double> value) => all.Select(value).DefaultIfEmpty().Average();

    /// <summary>
    /// The numbers in the lines are formatted in the current culture. Program sets the invariant
    /// one first, otherwise some systems would print decimal commas.
    /// </summary>
    private static void Write(string line) => Console.WriteLine(line);
}
