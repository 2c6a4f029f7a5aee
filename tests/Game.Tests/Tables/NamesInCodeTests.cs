using System.Text.RegularExpressions;

namespace Game.Tests.Tables;

/// <summary>
/// Checks that everything the code names exists. The build does so for tables, rooms and layouts. Names that code puts together from parts are not found.
/// </summary>
public sealed class NamesInCodeTests
{
    private static readonly string content = new RuntimeOptions().ContentFolder;

    [Test]
    public void Every_sprite_is_there()
    {
        var sprites = Path.Combine(content, "sprites");
        var folders = string.Join('|', Directory.EnumerateDirectories(sprites).Select(Path.GetFileName));
        var missing = Find($"\"((?:{folders})/[a-z0-9-]*[a-z0-9])[\"#@]").Where(sprite => !File.Exists(Path.Combine(sprites, sprite + ".svg")));
        Assert.That(missing, Is.EqualTo(new[] { "ui/bar-fill" }));   // this is only the beginning of the names of bars
    }

    [Test]
    public void Every_text_is_there()
    {
        var texts = File.ReadLines(Path.Combine(content, "texts", "texts.tsv")).Select(line => line.Split('\t')[0]).ToHashSet();
        Assert.That(Find("(?:RowText.GetText|SetLocalizedText)\\(\"(\\w+)\"").Except(texts), Is.Empty);
    }

    private static IEnumerable<string> Find(string pattern) =>
        Directory.EnumerateFiles(Path.Combine(content, "..", "src"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains($"{Path.DirectorySeparatorChar}Sdk{Path.DirectorySeparatorChar}", StringComparison.Ordinal))   // the names of logs there look the same
            .SelectMany(file => Regex.Matches(File.ReadAllText(file), pattern).Select(match => match.Groups[1].Value))
            .Distinct();
}
