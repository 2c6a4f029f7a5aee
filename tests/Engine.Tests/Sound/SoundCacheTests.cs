/*
 * Checks that rendered clips survive being written to a SoundCache and read back, and that the
 * cache answers null once a recipe has changed or its file is damaged. A last test prepares the
 * effects of a SoundLibrary twice, with the recipes gone the second time. Each test works in a
 * temporary folder of its own, and Describe boils a clip down to one line of text for comparison.
 */
using Engine.Sound;
using Engine.Sound.Rendering;

namespace Engine.Tests.Sound;

public sealed class SoundCacheTests
{
    private string folder = "";

    [SetUp]
    public void Start() => folder = Directory.CreateTempSubdirectory("kova-sounds").FullName;

    [TearDown]
    public void End() => Directory.Delete(folder, recursive: true);

    [Test]
    public void Kept_clips_sound_as_rendered_until_a_recipe_changes()
    {
        // Only the text of this recipe matters: the clips themselves come from the sample folder.
        var recipe = Path.Combine(folder, "song.json");
        File.WriteAllText(recipe, "{}");
        var clips = new[] { "waves", "loop" }.Select(name => ClipReader.Read(SoundFolders.Samples, name)).Select(clip => (clip, clip.Render())).ToArray();
        var cache = new SoundCache(folder);
        cache.Write([recipe], clips);

        var kept = cache.Read([recipe])!;
        Assert.That(kept.Select(Describe), Is.EqualTo(clips.Select(pair => Describe(pair.clip, pair.Item2))));

        // The extra space leaves the JSON with the same meaning, yet it must be enough to make the
        // kept clips invalid.
        File.WriteAllText(recipe, "{ }");
        Assert.That(cache.Read([recipe]), Is.Null);
    }

    [Test]
    public void A_damaged_file_is_as_good_as_none()
    {
        var clip = ClipReader.Read(SoundFolders.Samples, "waves");
        var cache = new SoundCache(folder);
        cache.Write([], [(clip, clip.Render())]);
        var file = Directory.GetFiles(folder).Single();
        var bytes = File.ReadAllBytes(file);
        // Each length is cut from the whole file in memory, not from the previous stump.
        foreach (var length in new[] { 0, 20, 40, bytes.Length - 1 })
        {
            File.WriteAllBytes(file, bytes[..length]);
            Assert.That(cache.Read([]), Is.Null, $"{length} bytes");
        }
        // The file keeps its full length here, so a check of the length alone would not notice the
        // damage.
        bytes.AsSpan(bytes.Length - 20_000).Clear();   // a power cut can leave the end of a file empty
        File.WriteAllBytes(file, bytes);
        Assert.That(cache.Read([]), Is.Null);
    }

    [Test]
    public async Task Effects_stay_ready_when_headphones_come_back()
    {
        var effects = Directory.CreateDirectory(Path.Combine(folder, "effects")).FullName;
        File.Copy(Path.Combine(SoundFolders.Samples, "effects", "loop.json"), Path.Combine(effects, "loop.json"));
        var library = new SoundLibrary(folder, new Background(useThreads: false), new SoundCache(null));
        await library.PrepareEffects();
        // With the recipes gone, the second call can get no takes from them; those of the first
        // call must remain.
        Directory.Delete(effects, recursive: true);
        await library.PrepareEffects();
        Assert.That(library.Find("loop").Takes, Is.Not.Empty);
    }

    private static string Describe(SoundClip clip) => Describe(clip, clip.Takes!);

    /// <summary>
    /// Summed as long, because Sum over int throws on overflow, which some 65,000 samples at full
    /// scale would reach.
    /// </summary>
    private static string Describe(SoundClip clip, Take[] takes) =>
        $"{clip.Name} {clip.TakeCount} {clip.Loops} {clip.IsSeries} {string.Join(' ', takes.Select(take => $"{take.Length}:{take.Layers[0].Sum(sample => (long)sample)}"))}";
}
