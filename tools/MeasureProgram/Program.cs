/*
 * Turns the command line into orders, one for each seed, place and gun, lets Crew.Play run them
 * and hands the resulting runs to one of three tables in Report. Started with Crew.Worker as its
 * only argument, it calls Crew.Work instead and ends. The options are read from left to right into
 * local variables. What all runs share gathers in one record, from which each order is copied with
 * its own place, seed and gun.
 */
using System.Globalization;
using MeasureProgram;

// Plays dungeons with exactly the power that they require, and prints the results. README.md describes the options.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is [Crew.Worker])
{
    Crew.Work();
    return 0;
}
var (runs, tries, workers) = (6, 3, Environment.ProcessorCount);
var (hasRooms, hasBosses) = (false, false);
var order = new Order(Dungeon: 0, Strength: 0, Seed: 0);   // what all runs have in common
// The single 0 means that no gun was asked for. The list must not be empty, as the orders are
// multiplied by it.
List<int> guns = [0];
List<(int Dungeon, int Strength)> places = [];
for (var i = 0; i < args.Length; i++)
{
    switch (args[i])
    {
        case "--runs":
            runs = Number(args[++i]);
            break;
        case "--tries":
            tries = Number(args[++i]);
            break;
        case "--workers":
            workers = Number(args[++i]);
            break;
        case "--rooms":
            hasRooms = true;
            break;
        case "--room":
            order = order with { Room = args[++i] };
            break;
        case "--new":
            order = order with { IsNew = true };
            break;
        case "--guns":
            guns = [.. Places.Guns];
            break;
        case "--gun":
            // The filter drops the 0 from the start, so "--gun 2103 --gun 2203" leaves 2103 and
            // 2203.
            guns = [.. guns.Where(gun => gun > 0), Number(args[++i])];
            break;
        case "--hard":
            order = order with { IsHard = true };
            break;
        case "--fearless":
            order = order with { IsFearless = true };
            break;
        case "--bosses":
            hasBosses = true;
            break;
        case var word when char.IsDigit(word[0]):
            places.AddRange(Places.Read(word));
            break;
        default:
            Console.WriteLine("""
                tools/measure [places] [options]
                  places          19-24 711 900@30: dungeons, side runs, the tower; after @ the dungeon that asks for the power; none for all
                  --runs N        of each, 6 if not said
                  --rooms         also what each room takes
                  --room NAME     one room alone
                  --guns          one fight for each of the hero's guns, in rooms of the places
                  --gun ID        one gun alone; again for another
                  --new           by somebody who meets all attacks for the first time
                  --hard          the hard way in each stage that has one
                  --fearless      by somebody who never dodges
                  --bosses        the bosses alone, as people meet them at the first, second and third time, and by heart
                  --tries N       so many times one after another instead of three
                  --workers N     runs at once, as many as there are cores if not said
                """);
            return args[i] == "--help" ? 0 : 1;
    }
}
if (places.Count == 0)
    places.AddRange(hasBosses ? Places.Bosses : Places.All);
// Set only after all words are read, so --tries may stand before or after --bosses. Without
// --bosses it has no effect.
if (hasBosses)
    order = order with { BossTries = tries };
// The seed is the outer loop: every place is played with seed 1 before any gets seed 2. Two
// places, three guns and 6 runs make 36 orders.
var orders = Enumerable.Range(1, runs).SelectMany(seed => places.SelectMany(_ => guns, (place, gun) =>
    order with { Dungeon = place.Dungeon, Strength = place.Strength, Seed = seed, Gun = gun }));
var done = Crew.Play(orders, workers);
// The bosses come first, so --bosses together with --guns prints the table of bosses, which has a
// row for each gun.
if (hasBosses)
    Report.PrintBosses(done);
else if (guns[0] > 0)
    Report.PrintGuns(done);
else
    Report.Print(done, hasRooms);
return 0;

static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
