using System.Text.Json;
using Engine.Sound.Recipes;
using Engine.Sound.Rendering;

namespace Engine.Tests.Sound;

public sealed class RenderingTests
{
    private const int Every = 41;   // as in make_expected.py

    private sealed record Expected(int Length, short[] Samples);

    [TestCase("waves")]
    [TestCase("space")]
    [TestCase("loop")]
    [TestCase("music/song")]
    [TestCase("music/jingle")]
    public void Samples_equal_those_of_the_reference_renderer(string name)
    {
        var file = File.ReadAllText(Path.Combine(SoundFolders.Samples, "expected.json"));
        var expected = JsonSerializer.Deserialize<Dictionary<string, Expected>>(file, JsonSerializerOptions.Web)!;
        var clip = ClipReader.Read(SoundFolders.Samples, name);
        var blocks = clip.Render().SelectMany(take => take.Layers).ToArray();
        var names = clip.Layers.Count > 0 ? clip.Layers : [.. Enumerable.Range(0, clip.TakeCount).Select(take => $"{take}")];
        Assert.That(blocks, Has.Length.EqualTo(names.Count));
        for (var i = 0; i < blocks.Length; i++)
        {
            var (length, samples) = expected[$"{name} {names[i]}"];
            Assert.That(blocks[i], Has.Length.EqualTo(length));
            Assert.That(blocks[i].Where((_, place) => place % Every == 0), Is.EqualTo(samples).Within(1), names[i]);
        }
    }

    [TestCase("{\n\"layers\": [\n{\"wave\": \"sine\"},\n{\"wave\": \"sinus\"}]}", "bad.json: line 4, $.layers[1].wave")]
    [TestCase("{\n\"layers\": [{\"atack\": 1}]}", "line 2, $.layers[0].atack")]
    [TestCase("{\"layers\": [{\"pitch\": [[0, \"H4\"]]}]}", "\"H4\" is no note")]
    [TestCase("{\"layers\": [{\"filter\": {\"type\": \"low\"}}]}", "freq")]
    [TestCase("{\"layers\": [{\"decay\": -1}]}", "layers[0] has times below 0")]
    [TestCase("{\"layers\": [{}], \"echo\": {\"time\": 1, \"feedback\": 1}}", "feedback")]
    [TestCase("{\"layers\": [{\"pitch\": 0, \"wave\": \"pluck\"}]}", "bad.json")]
    [TestCase("{\"layers\": [", "line 1")]
    public void A_bad_recipe_is_named_with_its_place(string recipe, string expected)
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            File.WriteAllText(Path.Combine(folder.CreateSubdirectory("effects").FullName, "bad.json"), recipe);
            var error = Assert.Throws<RecipeException>(() => ClipReader.Read(folder.FullName, "bad").Render());
            Assert.That(error!.Message, Does.StartWith("effects/bad.json: ").And.Contains(expected));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Test]
    public void Every_effect_of_the_game_can_be_heard()
    {
        var folder = Path.Combine(SoundFolders.Content, "sounds");
        Parallel.ForEach(Directory.GetFiles(Path.Combine(folder, "effects")), file =>
        {
            var clip = ClipReader.Read(folder, Path.GetFileNameWithoutExtension(file));
            var take = clip.Render()[0];
            Assert.That(take.Length, Is.InRange(1, clip.LongestLength), clip.Name);
            Assert.That(take.Layers[0].Max(sample => Math.Abs((int)sample)), Is.GreaterThan(200), clip.Name);
        });
    }

    [Test]
    public void Every_tune_of_the_game_finds_its_instruments()
    {
        var folder = Path.Combine(SoundFolders.Content, "sounds");
        foreach (var file in Directory.GetFiles(Path.Combine(folder, "music")))
        {
            var score = new Score(RecipeReader.Read<Tune>(file));
            foreach (var instrument in score.Notes.Select(note => note.Track.Instrument.Play(note.Pitch).Name).Distinct())
                Assert.That(RecipeReader.Read<Recipe>(Path.Combine(folder, "instruments", instrument + ".json")).Layers, Is.Not.Empty);
        }
    }
}
