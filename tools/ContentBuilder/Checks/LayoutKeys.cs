/*
 * Holds one table of the keys allowed in layout lines, with the kinds of line that take each key
 * and a pattern for its value. FindFaults compares the keys of a single line with that table and
 * yields messages, to which the caller adds the place. Whether a named sprite, text or part exists
 * is not tested here, only the form of the value.
 */
using System.Text.RegularExpressions;
using Engine.UI.Layouts;

namespace ContentBuilder.Checks;

/// <summary>
/// The keys that each kind of layout line understands, and the form of their values. The game ignores unknown keys, so they have to be
/// found here. The README of the layouts describes the keys.
/// </summary>
internal static class LayoutKeys
{
    /// <summary>
    /// Where the kinds of a key equal this constant, FindFaults skips the test of the line's kind.
    /// </summary>
    private const string Any = "";
    /// <summary>
    /// For keys that act as a switch: they are written without a value, and "cover" with the value
    /// 1 is a fault.
    /// </summary>
    private const string Nothing = "^$";
    /// <summary>
    /// Accepts 12, -3 and 0.5, but not .5, +2 or 1e3, because digits must stand on both sides of
    /// the point and no other sign is known.
    /// </summary>
    private const string Number = @"^-?\d+(\.\d+)?$";
    /// <summary>
    /// One or more names with commas between them, each with an optional index: "arm,leg[2]"
    /// passes, while "arm, leg" fails because of the space.
    /// </summary>
    private const string Names = @"^[\w-]+(\[\d+\])?(,[\w-]+(\[\d+\])?)*$";
    private const string Sprite = ".";   // any text; names of sprites, colours, movements, poses, keys and buttons are checked elsewhere
    /// <summary>
    /// Kinds are separated by single spaces, on which FindFaults splits them. This list and the
    /// next are also inserted into entries below, so a kind added here is allowed for several keys
    /// at once.
    /// </summary>
    private const string Widget = "use cell";
    private const string Graphic = "sprite nine fill bar art picture text";

    /// <summary>
    /// IsMatch is content with a match anywhere in the value, so a pattern that must cover the
    /// whole value needs ^ and $. Upper and lower case differ. The form "a|b" allows alternatives,
    /// as for mask, which takes either no value or a number.
    /// </summary>
    private static readonly Dictionary<string, (string Kinds, string Values)> known = new()
    {
        ["align"] = ("text group list", "^(left|centre|right)$"),
        ["blend"] = ("sprite nine bar art", "^added$"),
        ["cell"] = ("list", @"^\d+x\d+$"),
        ["colour"] = ($"{Graphic} {Widget}", Any),
        ["column"] = ("group", Number),
        ["columns"] = ("list", Number),
        ["corner"] = ("fill", Number),
        ["count"] = ("list", Number),
        ["costly"] = (Any, Nothing),
        ["cover"] = ("sprite", Nothing),
        ["direction"] = ("list", "^(right|down|up)$"),
        ["fill"] = ("bar", "^(right|up|clockwise)$"),
        ["flip"] = ("sprite art", Nothing),
        ["frame"] = ("bar", Sprite),
        ["gap"] = ("list", @"^\d+(,\d+)?$"),
        ["ground"] = ("text", Nothing),
        ["group"] = (Any, Names),
        ["hide"] = ($"art {Widget}", Names),
        ["joints"] = ("art", @"^([\w-]+:[\w,-]+(;|$))*$"),
        ["key"] = ($"text {Widget}", @"^(-|\w+)$"),
        ["keys"] = (Any, Names),
        ["knob"] = ("bar", Sprite),
        ["line"] = ("text", Number),
        ["look"] = (Widget, Names),
        ["mark"] = ("nine fill", Nothing),
        ["mask"] = (Any, $"{Nothing}|{Number}"),
        ["overhang"] = (Any, Number),
        ["max"] = ("text", Number),
        ["middle"] = ("group", Nothing),
        ["moves"] = (Any, $"-|{Names}"),
        ["opacity"] = (Graphic, Number),
        ["outline"] = ("text", Any),
        ["own"] = (Widget, Nothing),
        ["pad"] = (Any, Names),
        ["mouse"] = (Any, Names),
        ["parts"] = ("art", Names),
        ["pivot"] = ("widget", @"^-?\d+,-?\d+$"),
        ["pop"] = (Any, Nothing),
        ["pose"] = ("art", Any),
        ["press"] = (Any, @"^\w+(:\w+)?$"),
        ["role"] = (Any, "^(button|toggle|tab|slider|scrollbar|drag)$"),
        ["rot"] = ("sprite text art", Number),
        ["round"] = ("fill", Nothing),
        ["row"] = ("group use", Number),
        ["scale"] = ($"nine art group {Widget}", Number),
        ["scroll"] = ("group", "^(x|y)$"),
        ["show"] = (Widget, Names),
        ["size"] = ($"text {Widget}", Number),
        ["sprite"] = (Widget, Sprite),
        ["state"] = (Any, "^(hidden|later|on|off)$"),
        ["tile"] = ("sprite", Nothing),
        ["valign"] = ("text", "^(top|bottom)$"),
        ["value"] = (Any, Number),
        ["weapon"] = ("art", Sprite),
        ["weight"] = ("text", "^regular$"),
        ["width"] = ("view", Number),
        ["wrap"] = ("text", Nothing),
    };

    /// <summary>The faults in the keys of a line. Keys that begin with a dot set fields, which are checked with the view's class.</summary>
    public static IEnumerable<string> FindFaults(LayoutLine line)
    {
        // The first character is read without a test, so keys must not be empty. As an iterator,
        // the method does nothing until the caller goes through its result.
        foreach (var (key, value) in line.Keys.Where(key => key.Key[0] != '.'))
        {
            // The tests run from the key to the kind to the value and stop at the first that
            // fails, so a key gives at most one fault. For "columns" on a text line the message is
            // "a text has no 'columns', only list", and its value is not looked at.
            if (!known.TryGetValue(key, out var right))
                yield return $"no line has a key '{key}'";
            else if (right.Kinds != Any && !right.Kinds.Split(' ').Contains(line.Kind))
                yield return $"a {line.Kind} has no '{key}', only {right.Kinds.Replace(" ", ", ", StringComparison.Ordinal)}";
            else if (!Regex.IsMatch(value, right.Values))
                yield return value.Length == 0 ? $"'{key}' needs a value" : $"'{key}' cannot be '{value}'";
        }
    }
}
