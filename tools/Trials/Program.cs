/*
 * Reads the options, makes one order for each seed and place, lets Crew play them and prints
 * either the table of bosses or that of places. With Crew.Worker as its only argument it calls
 * Crew.Work instead and ends.
 */
using System.Globalization;
using Trials;

// Plays dungeons at exactly the power that they ask for, and prints how it went. README.md has the options.
const int BossTries = 3;
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is [Crew.Worker])
{
    Crew.Work();
    return 0;
}
var (runs, workers, hasRooms, hasBosses, room, places) = (6, Environment.ProcessorCount, false, false, "", new List<(int Dungeon, int Strength)>());
for (var i = 0; i < args.Length; i++)
{
    switch (args[i])
    {
        case "--runs":
            runs = Number(args[++i]);
            break;
        case "--workers":
            workers = Number(args[++i]);
            break;
        case "--rooms":
            hasRooms = true;
            break;
        case "--room":
            room = args[++i];
            break;
        case "--bosses":
            hasBosses = true;
            break;
        default:
            // Whatever is no known option is read as a place, and several such words add up.
            places.AddRange(Places.Read(args[i]));
            break;
    }
}
if (places.Count == 0)
    places.AddRange(hasBosses ? Places.Bosses : Places.All);
// Two places and 6 runs make 12 orders, all places with seed 1 first. Without --bosses the number
// of tries is 0.
var done = Crew.Play(Enumerable.Range(1, runs).SelectMany(seed => places.Select(place => new Order(place.Dungeon, place.Strength, seed, hasBosses ? BossTries : 0, room))), workers);
if (hasBosses)
    Report.PrintBosses(done);
else
    Report.Print(done, hasRooms);
return 0;

static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
