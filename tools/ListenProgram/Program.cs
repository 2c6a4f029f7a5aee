/*
 * Picks one of four jobs by the arguments, tested from top to bottom, and leaves the work to
 * Report or RecipeReport. The exit code is 0 on success, 1 if a recipe breaks a rule or a file
 * cannot be read, and 2 if there are no arguments.
 */
using System.Globalization;
using ListenProgram;

// Measures a recording of the game (docs/gallery.md tells how to make one), or renders recipes of sounds (content/sounds/README.md).
var root = Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "..");   // from the build's output back to the repository
var output = Directory.CreateDirectory(Path.Combine(root, "artifacts", "sounds")).FullName;
// The reports format numbers by the current culture; this gives them a decimal point on every
// machine.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
try
{
    switch (args)
    {
        case []:
            Console.Error.WriteLine("""
                tools/listen FILE.wav [SOUND…]   measures a recording; 'shot-*' stands for all sounds that begin so
                tools/listen SOUND…              renders recipes, such as click or music/crypt, into artifacts/sounds and measures them
                tools/listen --quiet             renders all recipes and names those that break a rule
                """);
            return 2;
        // Matches only if the option stands alone. Without an output folder no WAV files are
        // written.
        case ["--quiet"]:
            return new RecipeReport(Path.Combine(root, "content", "sounds"), output: null).Write(Console.Out, ["*"], onlyFaults: true) ? 0 : 1;
        // Only the first argument decides; those after it are patterns for the list of effects,
        // and without them "*" lists all.
        case [var file, ..] when file.EndsWith(".wav", StringComparison.OrdinalIgnoreCase):
            new Report(file).Write(Console.Out, args.Length > 1 ? args[1..] : ["*"]);
            return 0;
        default:
            return new RecipeReport(Path.Combine(root, "content", "sounds"), output).Write(Console.Out, args, onlyFaults: false) ? 0 : 1;
    }
}
catch (Exception error) when (error is IOException or InvalidDataException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
