/*
 * Renders sample recipes and compares them with a recording on disk, checks that broken recipes
 * fail with a message naming the place, and goes through the game's own effects and tunes. Record
 * turns a clip into named recordings, one for each layer of each take, and the comparison test
 * either writes them to expected.json or holds them against it. The tests of the game's content
 * need no recording: they ask whether effects are loud enough and whether the instruments of the
 * tunes can be read.
 */
using System.Text.Json;
using Engine.Sound.Recipes;
using Engine.Sound.Rendering;

namespace Engine.Tests.Sound;

public sealed class RenderingTests
{
    private const int Every = 41;   // only every 41st sample is compared; it is a prime, so that no wave stays hidden between them

    /// <summary>
    /// Length is the full count before thinning. Blocks of 100 and 120 samples both keep places 0,
    /// 41 and 82, so only Length tells them apart.
    /// </summary>
    private sealed record Recording(int Length, short[] Samples);

    /// <summary>Delete expected.json when the renderer is meant to sound different: the next run records it again.</summary>
    [Test]
    public void Recipes_sound_as_they_were_recorded()
    {
        var file = Path.Combine(SoundFolders.Samples, "expected.json");
        var rendered = new[] { "loop", "space", "waves", "music/jingle", "music/song" }.SelectMany(Record).ToList();
        if (!File.Exists(file))
        {
            // Puts each sound on a line of its own, so that a comparison of two recordings shows
            // which sounds have changed.
            File.WriteAllText(file, $"{{\n{string.Join(",\n", rendered.Select(sound => $"  \"{sound.Name}\": {JsonSerializer.Serialize(sound.Recording, JsonSerializerOptions.Web)}"))}\n}}\n");
            Assert.Fail("Recorded anew. See whether only those sounds differ that should.");
        }
        var expected = JsonSerializer.Deserialize<Dictionary<string, Recording>>(File.ReadAllText(file), JsonSerializerOptions.Web)!;
        // Checked before the loop, because expected[name] would throw for a sound that the
        // recording does not have.
        Assert.That(rendered.Select(sound => sound.Name), Is.EquivalentTo(expected.Keys));
        foreach (var (name, recording) in rendered)
        {
            Assert.That(recording.Length, Is.EqualTo(expected[name].Length), name);
            // One step of difference is let through for each sample: 1000 passes against 1001, but
            // not against 1002.
            Assert.That(recording.Samples, Is.EqualTo(expected[name].Samples).Within(1), name);
        }
    }

    private static IEnumerable<(string Name, Recording Recording)> Record(string name)
    {
        var clip = ClipReader.Read(SoundFolders.Samples, name);
        var blocks = clip.Render().SelectMany(take => take.Layers);
        // The index i runs on across takes: two takes of two layers are numbered 0 to 3. For a
        // tune it picks the entry in Layers instead.
        return blocks.Select((block, i) => ($"{name} {(clip.IsTune ? clip.Layers[i] : i)}", new Recording(block.Length, [.. block.Where((_, place) => place % Every == 0)])));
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
        using var folder = new TemporaryFolder();
        folder.Write("effects/bad.json", recipe);
        // Rendering belongs to the attempt, so a fault that shows up only after reading counts
        // too.
        var error = Assert.Throws<RecipeException>(() => ClipReader.Read(folder.Path, "bad").Render());
        Assert.That(error!.Message, Does.StartWith("effects/bad.json: ").And.Contains(expected));
    }

    [Test]
    public void Every_effect_of_the_game_can_be_heard()
    {
        Parallel.ForEach(Directory.GetFiles(Path.Combine(SoundFolders.Game, "effects")), file =>
        {
            var clip = ClipReader.Read(SoundFolders.Game, Path.GetFileNameWithoutExtension(file));
            var take = clip.Render()[0];
            Assert.That(take.Length, Is.InRange(1, clip.LongestLength), clip.Name);
            // Widened to int first, because Math.Abs throws for the short -32768, which has no
            // positive counterpart.
            Assert.That(take.Layers[0].Max(sample => Math.Abs((int)sample)), Is.GreaterThan(200), clip.Name);
        });
    }

    [Test]
    public void Every_tune_of_the_game_finds_its_instruments()
    {
        foreach (var file in Directory.GetFiles(Path.Combine(SoundFolders.Game, "music")))
        {
            var score = new Score(RecipeReader.Read<Tune>(file));
            // The instrument is asked for each note, since its name may depend on the pitch;
            // Distinct then spares reading the same recipe again within a tune.
            foreach (var instrument in score.Notes.Select(note => note.Track.Instrument.Play(note.Pitch).Name).Distinct())
                Assert.That(RecipeReader.Read<Recipe>(Path.Combine(SoundFolders.Game, "instruments", instrument + ".json")).Layers, Is.Not.Empty);
        }
    }
}
