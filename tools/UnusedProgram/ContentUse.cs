using System.Text.RegularExpressions;
using Engine.UI.Layouts;

namespace UnusedProgram;

/// <summary>Finds the drawings and texts that code, layouts or tables refer to, including names that the code puts together from parts.</summary>
internal sealed class ContentUse
{
    private const string Texts = "texts.tsv";
    private static readonly Regex written = new(@"\.(json|txt|tmx|tsx|html)$");
    private static readonly Regex wordPattern = new(@"[\w/.-]*\w");
    private static readonly Regex label = new("\"([^\"\n]+)\"");
    private static readonly Regex theme = new("^(dungeon/|monster/|boss/)[a-z]+/");

    private readonly string folder;
    private readonly HashSet<string> words;

    public ContentUse(string folder, IEnumerable<string> codeWords)
    {
        this.folder = folder;
        words = new(codeWords, StringComparer.OrdinalIgnoreCase);
        words.Remove("/");   // otherwise every folder would match
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Where(file => written.IsMatch(file) && !file.EndsWith(Texts, StringComparison.Ordinal)))
        {
            var content = File.ReadAllText(file);
            words.UnionWith(wordPattern.Matches(content).Select(match => match.Value));
            if (Path.GetDirectoryName(file)!.EndsWith("layouts", StringComparison.Ordinal))
                words.UnionWith(label.Matches(content).Select(match => LineGraphics.LabelKey(match.Groups[1].Value)));
        }
        // A toggle itself turns the ending "-on" of its sprite into "-off".
        words.UnionWith(words.Where(word => word.EndsWith("-on", StringComparison.Ordinal)).Select(word => word[..^1] + "ff").ToList());
    }

    public bool Says(string word) => words.Contains(word);

    public IEnumerable<string> FindSprites()
    {
        var sprites = Path.Combine(folder, "sprites");
        return Directory.EnumerateFiles(sprites, "*.svg", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(sprites, file), null).Replace('\\', '/'))
            .Where(name => !IsNamed(name, 4) && !IsNamed(theme.Replace(name, "$1"), 4) && !words.Contains("fx/" + Path.GetFileName(name)));   // each place has some effects of its own
    }

    public IEnumerable<string> FindTexts() => File.ReadLines(Path.Combine(folder, "texts", Texts)).Skip(1)
        .Select(line => line.Split('\t')[0]).Where(key => key.Length > 0 && !IsNamed(key, 2));

    // Whether a name consists of known pieces, such as "fx/dust-" and a number, or "dungeon/", "side-", "door-" and "closed".
    private bool IsNamed(string name, int mostPieces, int from = 0)
    {
        for (var end = name.Length; end > from; end--)
        {
            if ((end == name.Length || !char.IsLetter(name[end - 1]) || !char.IsLower(name[end]))
                && (words.Contains(name[from..end]) || !name.AsSpan(from, end - from).ContainsAnyExceptInRange('0', '9'))
                && (end == name.Length || (mostPieces > 1 && IsNamed(name, mostPieces - 1, end))))
                return true;
        }
        return false;
    }
}
