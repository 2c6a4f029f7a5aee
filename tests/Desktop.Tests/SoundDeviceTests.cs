using Engine;

namespace Desktop.Tests;

public sealed class SoundDeviceTests
{
    private readonly List<string> log = [];
    private Runtime runtime = null!;

    [SetUp]
    public void Start()
    {
        Log.Written += Note;
        runtime = new Runtime(new RuntimeOptions { IsWindowed = true });
    }

    [TearDown]
    public void End()
    {
        runtime.Dispose();
        Log.Written -= Note;
    }

    private void Note(LogEntry entry) => log.Add(entry.Message);

    [Test]
    public void A_device_takes_the_samples_until_the_sound_ends()
    {
        runtime.Sound.OpenDevice("dummy");   // a device that plays nothing, but takes as long as a real one
        var play = runtime.Sound.Play("click");
        Assert.That(play.IsPlaying);
        Assert.That(() =>
        {
            runtime.RunFrame(1 / 60.0);   // the frame takes the samples that the worker has rendered
            return play.IsPlaying;
        }, Is.False.After(5000, 5));
        Assert.That(log, Is.Empty);
    }

    [TestCase(false, Description = "headphones are switched off")]
    [TestCase(true, Description = "the connection to the sound server breaks")]
    public void What_was_lost_is_heard_again(bool isServerGone)
    {
        runtime.Sound.OpenDevice("dummy");
        if (isServerGone)
            Sdl.SDL_QuitSubSystem(0x10);
        else
            Sdl.SDL_CloseAudioDevice(2);   // SDL's number of the first device
        runtime.Step(3);
        var play = runtime.Sound.Play("click");
        Assert.That(() =>
        {
            runtime.RunFrame(0);   // the mixer must go on although the game's clock stands still
            return play.IsPlaying;
        }, Is.False.After(5000, 5));
        Assert.That(log, Is.Empty);
    }

    [Test]
    public void A_machine_without_a_device_plays_silently_and_says_so_once()
    {
        runtime.Sound.OpenDevice("no-such-driver");
        Assert.That(log, Has.Count.EqualTo(1).And.One.StartsWith("No sound device"));
        var play = runtime.Sound.Play("click");
        Assert.That(play.IsPlaying);
        runtime.Step(1);
        Assert.That(play.IsPlaying, Is.False);
        Assert.That(log, Has.Count.EqualTo(1));
    }
}
