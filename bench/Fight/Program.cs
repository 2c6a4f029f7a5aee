/*
 * Runs practice fights and prints how long their frames take and what they allocate. Without
 * arguments or with the number of a hero it plays one long, crowded fight; with the word each it
 * plays a short one for every monster and weapon whose path contains the second argument. Every
 * fight first runs unmeasured.
 */
using Fight;
using Game.Start.Practice;

Log.Written += entry =>
{
    if (entry.Level == LogLevel.Error)
        Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
};
switch (args)
{
    // Has to stand before the next case, which would take a single word for the number of a hero.
    case ["each", ..]:
        CompareEach(args.ElementAtOrDefault(1) ?? "");
        break;
    case [var heroId]:
        PlayFullest(new PracticeSetup { HeroId = int.Parse(heroId), HeroStar = 5, Habit = static hero => hero.Fever.AddCumulate(15000) });
        break;
    default:
        PlayFullest(new PracticeSetup());
        break;
}

// The fullest room: a hero who fights thirty monsters at a time for a quarter of an hour.
static void PlayFullest(PracticeSetup setup)
{
    const int WarmUpSeconds = 30;
    // These are 54000 frames, fewer than the 60000 for which a Phase has room from the start, so
    // its lists need not grow.
    const int MeasuredSeconds = 900;

    using var fight = new PracticeFight(_ => setup with { MonstersInWave = 30 });
    fight.Play(WarmUpSeconds, isMeasured: false);
    fight.Play(MeasuredSeconds, isMeasured: true);
    Console.WriteLine($"wave {fight.Wave}, {fight.Drawn.Quads / MeasuredSeconds / 60} quads in {fight.Drawn.Calls / MeasuredSeconds / 60} calls a frame");
    Console.WriteLine("            median    99th   slowest   allocated a frame, in the last third");
    fight.Playing.Print("play");
    fight.Painting.Print("draw");
}

// Finds monsters and guns that still allocate memory when they have fought for a while.
static void CompareEach(string part)
{
    const int WarmUpSeconds = 60;
    const int MeasuredSeconds = 60;

    // The tables can be read only when the room asks for its setup, so the list starts with one
    // entry that just gets the first fight going. That fight then puts the real list in its place.
    List<(string Name, PracticeSetup Setup)> setups = [("", new PracticeSetup())];
    // The count is read again each time, so the loop goes on through the new list.
    for (var i = 0; i < setups.Count; i++)
    {
        // The callback would see later changes of the loop variable, so it gets its own copy.
        var next = i;
        using var fight = new PracticeFight(store =>
        {
            // The part must match at least one name, because this same fight takes the first setup
            // of the new list.
            if (next == 0)
                setups = [.. FindSetups(store).Where(found => found.Name.Contains(part, StringComparison.Ordinal))];
            return setups[next].Setup;
        });
        fight.Play(WarmUpSeconds, isMeasured: false);
        fight.Play(MeasuredSeconds, isMeasured: true);
        // The name is read after the fight, when the first entry has been replaced too.
        Console.WriteLine($"{fight.Playing.BytesSince(0),6} B {fight.Painting.BytesSince(0),6} B   {fight.Wave,3} waves   {setups[i].Name}");
    }
}

static IEnumerable<(string Name, PracticeSetup Setup)> FindSetups(ITableStore store)
{
    yield return ("Boss/giant", new PracticeSetup { Room = "heights-boss", HasGiant = true, MonstersInWave = 0 });
    // Rows with the same path count once, and the giant has had its own setup above. Normal
    // monsters come in tens, the others alone.
    foreach (var monster in store.GetRows<RowMonsterNew>().DistinctBy(row => row.Path).Where(row => !row.Path.EndsWith("giant", StringComparison.Ordinal)))
        yield return (monster.Path, new PracticeSetup { Monsters = [monster.Id], MonstersInWave = monster.Type == MonsterType.Normal ? 10 : 1 });
    foreach (var weapon in store.GetRows<RowWeaponNew>())
    {
        // Each weapon is tried against ten of the default monsters. A moving one has the fixed
        // weapon set to 0, and one to throw also needs the habit of throwing. Other categories
        // give no setup.
        var setup = new PracticeSetup { MonstersInWave = 10 };
        if (weapon.Category == WeaponCategory.Moving)
            yield return (weapon.Path, setup with { MovingWeapon = weapon.Id, FixedWeapon = 0 });
        else if (weapon.Category == WeaponCategory.Fixed)
            yield return (weapon.Path, setup with { FixedWeapon = weapon.Id });
        else if (weapon.Category == WeaponCategory.Throw)
            yield return (weapon.Path, setup with { ThrowWeapon = weapon.Id, Habit = static hero => hero.Throw() });
    }
}
