using System.Text.Json;
using Zantor.Files;

namespace Game.Tests.Data;

public sealed class SaveFormatTests
{
    /// <summary>Players have saves in this format. When this test fails, raise the version of the format instead of changing the expected text.</summary>
    [Test]
    public void A_save_keeps_the_names_and_order_of_its_fields()
    {
        var path = Path.Combine(TestContext.CurrentContext.TestDirectory, "Data", "Saves", "version-94.json");
        var text = File.ReadAllText(path);
        var save = JsonSerializer.Deserialize<UserData>(text, RecordJson.Indented);
        Assert.That(JsonSerializer.Serialize(save, RecordJson.Indented) + "\n", Is.EqualTo(text));
    }
}
