using System.Globalization;
using ListenProgram;

// Measures a recording of the game. docs/gallery.md tells how to make one and what the figures mean.
if (args.Length == 0)
{
    Console.Error.WriteLine("tools/listen FILE.wav [SOUND…]   'shot-*' stands for all that begin so");
    return 2;
}
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
try
{
    new Report(args[0]).Write(Console.Out, args.Length > 1 ? args[1..] : ["*"]);
    return 0;
}
catch (Exception error) when (error is IOException or InvalidDataException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
