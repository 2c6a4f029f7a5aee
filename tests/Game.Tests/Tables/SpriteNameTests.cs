using System.Text.RegularExpressions;

namespace Game.Tests.Tables;

public sealed class SpriteNameTests
{
    /// <summary>Those of tables, rooms and layouts are checked by the build. A name that code makes up from parts is not.</summary>
    [Test]
    public void Every_sprite_that_code_names_is_there()
    {
        var content = new RuntimeOptions().ContentFolder;
        var sprites = Path.Combine(content, "sprites");
        var folders = string.Join('|', Directory.EnumerateDirectories(sprites).Select(Path.GetFileName));
        var name = new Regex($"\"((?:{folders})/[a-z0-9-]*[a-z0-9])[\"#@]");
        var missing = Directory.EnumerateFiles(Path.Combine(content, "..", "src"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains($"{Path.DirectorySeparatorChar}Sdk{Path.DirectorySeparatorChar}", StringComparison.Ordinal))   // names of logs look the same
            .SelectMany(file => name.Matches(File.ReadAllText(file)).Select(match => match.Groups[1].Value))
            .Where(sprite => !File.Exists(Path.Combine(sprites, sprite + ".svg")))
            .Distinct();
        Assert.That(missing, Is.EqualTo(new[] { "ui/bar-fill" }));   // how the names of bars begin
    }
}
