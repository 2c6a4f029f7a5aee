using System.Numerics;
using Engine.Sound;
using ListenProgram;

namespace Engine.Tests.Sound;

/// <summary>The tools that measure loudness and peaks of a recording.</summary>
public sealed class EarTests
{
    private const int Rate = 48000;

    private static float[] Tone(double hertz, double decibels, double seconds, double phase = 0) => [.. Enumerable.Range(0, (int)(seconds * Rate))
        .Select(i => (float)(Math.Pow(10, decibels / 20) * Math.Sin((2 * Math.PI * hertz * i / Rate) + phase)))
        .SelectMany(sample => new[] { sample, sample })];

    [TestCase(new[] { -23.0 }, -23.0)]
    [TestCase(new[] { -40, -23.0, -40 }, -23.0, Description = "what is much softer does not count")]
    [TestCase(new[] { -20, -90.0, -26 }, -22.0, Description = "and neither does silence")]
    public void Loudness_is_what_the_standard_says(double[] tones, double expected)
    {
        var loudness = new Loudness(Rate);
        foreach (var tone in tones)
            loudness.Add(Tone(1000, tone, 20));
        Assert.That(Loudness.Integrate(loudness.Tenths), Is.EqualTo(expected).Within(0.1));
    }

    [Test]
    public void The_peak_lies_between_the_samples()
    {
        var peak = new TruePeak();
        foreach (var piece in Tone(Rate / 4.0, -6, 0.1, Math.PI / 4).Chunk(512))   // the peaks lie between the samples, none of which is above -9 dB
            peak.Add(piece);
        Assert.That(20 * Math.Log10(peak.Highest), Is.EqualTo(-6).Within(0.2));
    }

    [TestCase("""{ "layers": [{}], "gain": -6 }""", "")]
    [TestCase("""{ "layers": [{}], "gain": 6 }""", "clips")]
    [TestCase("""{ "layers": [{ "pitch": 9000 }], "gain": -6 }""", "harsh")]
    [TestCase("""{ "layers": [{ "pitch": 22, "decay": 1 }], "gain": -6 }""", "rumbles")]
    [TestCase("""{ "layers": [{ "hold": 4 }], "gain": -6 }""", "long")]
    public void A_recipe_is_told_which_rule_it_breaks(string recipe, string fault)
    {
        using var folder = new TemporaryFolder();
        folder.Write("effects/sound.json", recipe);
        Directory.CreateDirectory(Path.Combine(folder.Path, "music"));
        var text = new StringWriter();
        var isFine = new RecipeReport(folder.Path, output: null).Write(text, ["*"], onlyFaults: false);
        Assert.That((isFine, text.ToString().Split("  ")[^1].Trim()), Is.EqualTo((fault == "", fault)));
    }

    [Test, SetCulture("en-US")]
    public void A_recording_tells_what_was_heard_and_what_was_not()
    {
        using var folder = new TemporaryFolder();
        var path = Path.Combine(folder.Path, "game.wav");
        using (var runtime = new Runtime())
        using (new Recorder(runtime.Sound, path))
        {
            runtime.Step(2);
            foreach (var x in new[] { 0, 1000 })
            {
                var source = new SoundSource { Clip = "trap-saw", IsPlaced = true };
                runtime.Scenes.Persistent.Add(new Entity("Saw")).Add(source);
                source.Transform.Position = new Vector3(x, 0, 0);
                source.Play();
            }
            runtime.Step(3);
            runtime.Sound.Play("click", volume: 0.1f);
            runtime.Step(1);
        }
        var text = new StringWriter();
        new Report(path).Write(text, ["*"]);
        Assert.That(text.ToString(), Does.Match(@"silences +[12]\.\d s at 0\.0\n").And.Match(@"unheard +1 of 3 effects: trap-saw 1\n"));
        Assert.That(text.ToString(), Does.Match(@"trap-saw +1 +\S+ +\+").And.Match(@"click +1 +\S+ +-"), "the click is lost beside the saw");
    }
}
