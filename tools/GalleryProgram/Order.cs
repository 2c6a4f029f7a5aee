/*
 * Turns the words of the command line into settings that the program can read but, apart from the
 * list of names, not set. Read walks through the words: those without a leading "--" are names,
 * and the others go to Take together with the word that follows. Take stores the value and tells
 * whether it is acceptable; if not, Read throws with the rest of the line and the usage. A setting
 * without an option keeps the default given at its property.
 */
using System.Globalization;
using Engine.Drawing;
using GalleryProgram.Tours;

namespace GalleryProgram;

/// <summary>The options of the command line.</summary>
internal sealed record Order
{
    public const string Usage = """
        tools/gallery NAME… [--out DIR] [--size WxH] [--language CODE] [--at SECONDS]
            [--frames COUNT] [--every SECONDS] [--sheet COLUMNS] [--dungeon NUMBER] [--room MAP]

        NAME      a scene, a view (content/layouts), a template or a sprite; NAME* all that begin so
        --out     where the pictures go (default: artifacts/gallery), or the file for a sheet: foes.webp
        --size    of the window in pixels (default: 1920x1080)
        --language  en ko ja zh-Hans zh-Hant de fr es pt ru
        --at      seconds after opening (default: 1), or "attack": when the first monster takes aim
        --zoom    shows only the middle, so many times as large
        --sheet   puts all of them side by side into one picture, sheet.png
        --frames  so many pictures one after the other, in one file (default: 1)
        --film    writes a film of 3 seconds to that file instead, as content/films has them
        --every   seconds from one of them to the next (default: 0.1)
        --dungeon shows rooms as they look there (default: the first dungeon that has them)
        --room    where practice takes place: crypts-ready has its walls and pillars (default: the practice room)

        tools/gallery --tour SCRIPT [--out DIR] [--size WxH] [--language CODE] [--seed NUMBER]   plays the game (docs/gallery.md)
        """;

    /// <summary>The folder for all pictures, unless the command line names another one.</summary>
    public static string HomeFolder { get; } = Path.GetFullPath(Path.Combine(new RuntimeOptions().ContentFolder, "..", "artifacts", "gallery"));

    /// <summary>
    /// Names stay as typed and in order, with a final * still in place.
    /// </summary>
    public List<string> Names { get; } = [];

    /// <summary>
    /// With a sheet this may also be a file: "--sheet 4 --out foes.webp" makes SheetFile foes.webp,
    /// while "--out foes" makes it foes/sheet.png.
    /// </summary>
    public string Folder { get; private set; } = HomeFolder;

    /// <summary>The file for all pictures on one sheet.</summary>
    public string SheetFile => Path.GetFullPath(Columns > 0 && Path.HasExtension(Folder) ? Folder : Path.Combine(Folder, "sheet.png"));

    /// <summary>The file with a script by which to play the game; null to show single pieces.</summary>
    public string? Script { get; private set; }

    public int Width { get; private set; } = 1920;

    public int Height { get; private set; } = 1080;

    public string Language { get; private set; } = "en";

    /// <summary>The seed of a tour. Another seed gives another game.</summary>
    public int Seed { get; private set; } = 1;

    /// <summary>The number of pictures side by side in the sheet; 0 for separate pictures.</summary>
    public int Columns { get; private set; }

    /// <summary>
    /// Stays at 1 after "--at attack", which sets only BeginsWithAttack.
    /// </summary>
    public double Seconds { get; private set; } = 1;

    /// <summary>Whether the first picture is taken when a monster takes aim.</summary>
    public bool BeginsWithAttack { get; private set; }

    public float Zoom { get; private set; } = 1;

    public int Frames { get; private set; } = 1;

    public double Every { get; private set; } = 0.1;

    /// <summary>
    /// Null unless --film is given, which also sets Frames and Every.
    /// </summary>
    public string? FilmFile { get; private set; }

    /// <summary>The dungeon in which rooms are shown; 0 for the first one that has the room.</summary>
    public int Dungeon { get; private set; }

    public string? PracticeMap { get; private set; }

    public static Order Read(string[] words)
    {
        var order = new Order();
        for (var i = 0; i < words.Length; i++)
        {
            // For "boss --size 800x600 goblin" the names are boss and goblin, because the value is
            // skipped once Take accepts it. An option at the end of the line has no value and is
            // refused. If an option is repeated, the later value replaces the earlier one.
            if (!words[i].StartsWith("--", StringComparison.Ordinal))
                order.Names.Add(words[i]);
            else if (i + 1 < words.Length && order.Take(words[i], words[i + 1]))
                i++;
            else
                throw new ArgumentException($"{string.Join(' ', words[i..])}: not understood\n\n{Usage}");
        }
        return order;
    }

    /// <summary>
    /// Values are stored before they are checked. That does no harm, as Read throws on false and
    /// the half-filled order never reaches a caller.
    /// </summary>
    private bool Take(string option, string value)
    {
        switch (option)
        {
            case "--tour":
                Script = value;
                // A script must exist as a file, unless the value is the special word Tour.Typed.
                return value == Tour.Typed || File.Exists(value);
            case "--seed":
                Seed = int.Parse(value, CultureInfo.InvariantCulture);
                return true;
            case "--out":
                Folder = value;
                return true;
            case "--language":
                Language = value;
                return true;
            // Must stand before the plain "--at", which would try to read "attack" as a number and
            // refuse it.
            case "--at" when value == "attack":
                return BeginsWithAttack = true;
            case "--zoom":
                // Text that is no number becomes 0 and so fails the same check as a zoom that is
                // too small. The invariant culture makes "1.5" mean the same on every machine.
                Zoom = float.TryParse(value, CultureInfo.InvariantCulture, out var zoom) ? zoom : 0;
                return Zoom >= 1;
            case "--at":
                // The mark for unreadable text is -1 here, because 0 is a valid time.
                Seconds = double.TryParse(value, CultureInfo.InvariantCulture, out var seconds) ? seconds : -1;
                return Seconds >= 0;
            case "--sheet":
                Columns = int.TryParse(value, out var columns) ? columns : 0;
                return Columns is > 0 and <= 20;
            case "--frames":
                Frames = int.TryParse(value, out var frames) ? frames : 0;
                return Frames is > 0 and <= 100;
            // Sets the number of pictures and the pause as well, enough to fill a square of
            // Film.Side by Film.Side. A --frames or --every further on in the line replaces these
            // again, and one before it is lost.
            case "--film":
                (FilmFile, Frames, Every) = (value, Film.Side * Film.Side, 1 / Film.FramesPerSecond);
                return true;
            case "--dungeon":
                // 0 is refused because it already means the first dungeon that has the room.
                Dungeon = int.TryParse(value, out var dungeon) ? dungeon : 0;
                return Dungeon > 0;
            case "--room":
                PracticeMap = value;
                return true;
            case "--every":
                Every = double.TryParse(value, CultureInfo.InvariantCulture, out var pause) ? pause : 0;
                return Every > 0;
            case "--size":
                // "800x600" gives two sides. "800" gives one and "800x" an empty second one, and
                // both are refused before the size is touched.
                var sides = value.Split('x');
                if (sides.Length != 2 || !int.TryParse(sides[0], out var width) || !int.TryParse(sides[1], out var height))
                    return false;
                (Width, Height) = (width, height);
                // Each side must be from 1 to 8192 pixels.
                return width is > 0 and <= 8192 && height is > 0 and <= 8192;
            default:
                return false;
        }
    }
}
