using System.Text.Json;
using Game.Tables;
using Zantor.Files;

namespace Game.Tests.Tables;

/// <summary>The tables that the build makes of the content, found and opened as the game does it.</summary>
public class BuiltTablesTests
{
    [Test]
    public void Every_table_file_is_there_and_only_the_unused_one_is_empty()
    {
        using var runtime = new Runtime();
        var cipher = new AesText();
        var empty = TableCatalogue.Files.Select(file => file.Key).Distinct()
            .Where(key => JsonDocument.Parse(cipher.DecryptBytes(runtime.Run(runtime.Assets.LoadText(key))!)).RootElement.GetArrayLength() == 0);
        Assert.That(empty, Is.EqualTo(new[] { "Table/Fever" }));
    }
}
