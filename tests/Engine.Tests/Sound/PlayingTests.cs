using System.Numerics;
using Engine.Sound;
using Engine.Sound.Mixing;
using Engine.Sound.Rendering;

namespace Engine.Tests.Sound;

public sealed class PlayingTests
{
    private Runtime runtime = null!;

    [SetUp]
    public void Start() => runtime = new Runtime();

    [TearDown]
    public void End() => runtime.Dispose();

    private SoundSource Place(string clip)
    {
        var entity = new Entity(clip);
        var source = new SoundSource { Clip = clip };
        entity.Add(source);
        runtime.Scenes.Persistent.Add(entity);
        return source;
    }

    private List<int> Pick(string name, int times)
    {
        var takes = new List<int>();
        for (; times > 0; times--, runtime.Step(0.1))
            takes.Add(runtime.Sound.Find(name).ChooseTake(runtime.Clock.RealTime, runtime.Random));
        return takes;
    }

    [Test]
    public void Without_a_device_sounds_last_as_long_as_the_clock_says()
    {
        var (click, saw, music) = (Place("click"), Place("trap-saw"), Place("music/crypt"));
        foreach (var source in new[] { click, saw, music })
            source.Play();
        runtime.Step(0.02);
        Assert.That(click.IsPlaying && saw.IsPlaying && music.IsPlaying);
        runtime.Step(100);
        Assert.That((click.IsPlaying, saw.IsPlaying, music.IsPlaying), Is.EqualTo((false, true, true)), "loops go on");
        saw.Entity.SetActive(false);
        music.Stop();
        Assert.That(saw.IsPlaying || music.IsPlaying, Is.False);
        runtime.Step(0.1);
        Assert.That(runtime.Sound.VoiceCount, Is.Zero);
    }

    [Test]
    public void A_tune_goes_on_where_another_one_took_its_place()
    {
        var (fanfare, other) = (Place("music/jingle-clear"), Place("music/crypt"));
        fanfare.Play();
        runtime.Step(6);
        other.PlayAfter(fanfare, 0.5f);
        runtime.Step(10);
        fanfare.PlayAfter(other, 0.5f, TuneEntry.Left);
        runtime.Step(1);
        Assert.That(fanfare.IsPlaying);
        runtime.Step(4);
        Assert.That(fanfare.IsPlaying, Is.False, "it has been heard to its end");
    }

    [TestCase("music/crypt", 20, 15.24, Description = "the second of its sections")]
    [TestCase("music/crypt", 190, 0, Description = "unheard, it has begun anew")]
    [TestCase("music/mine", 20, 0, Description = "another tune has nothing to go on with")]
    public void A_tune_can_go_on_with_the_section_that_was_broken_off(string next, double seconds, double start)
    {
        var (run, boss) = (Place("music/crypt"), Place("music/boss"));
        run.Play();
        runtime.Step(seconds);
        boss.PlayAfter(run, 0.5f);
        run.Clip = next;
        run.PlayAfter(boss, 0.5f, TuneEntry.Section);
        Assert.That(run.Position / 44100.0, Is.EqualTo(start).Within(0.01));
    }

    [Test]
    public void A_tune_can_go_on_that_was_left_before_it_began()
    {
        var (run, same) = (Place("music/crypt"), Place("music/crypt"));
        same.Play();
        run.Play();   // waits a moment, as equal sounds at once would be one, twice as loud
        same.PlayAfter(run, 0.5f);
        run.PlayAfter(same, 0.5f, TuneEntry.Section);
        Assert.That(run.IsPlaying);
    }

    [Test]
    public void A_tune_plays_on_for_days_where_nothing_can_be_heard()
    {
        var run = Place("music/crypt");
        run.Play();
        for (var day = 0; day < 2; day++)
            runtime.RunFrame(24 * 3600);
        run.PlayAfter(run, 0.5f, TuneEntry.Section);
        Assert.That(run.IsPlaying);
    }

    [Test]
    public void One_voice_too_many_of_a_clip_cuts_the_oldest()
    {
        runtime.Sound.MostVoicesOfClip = 3;
        var other = runtime.Sound.Play("helicopter");
        var plays = Enumerable.Range(0, 5).Select(_ => runtime.Sound.Play("trap-saw")).ToArray();
        Assert.That(plays.Select(play => play.IsPlaying), Is.EqualTo(new[] { false, false, true, true, true }));
        Assert.That(other.IsPlaying);
    }

    [Test]
    public void An_unknown_sound_is_reported_once_and_stays_silent()
    {
        using var log = new ErrorLog();
        runtime.Sound.Play("no-such-sound");
        runtime.Sound.Play("no-such-sound");
        runtime.Step(0.1);
        Assert.That(log.Errors, Has.Count.EqualTo(1));
        log.Expect("no-such-sound");
        Assert.That(runtime.Sound.VoiceCount, Is.Zero);
    }

    [Test]
    public void A_series_climbs_then_stays_high_and_starts_again_after_a_silence()
    {
        var takes = Pick("gold", 40);
        runtime.Step(3);
        Assert.That(takes.Take(5).Concat(Pick("gold", 2)), Is.EqualTo(new[] { 0, 1, 2, 3, 4, 0, 1 }));
        Assert.That(takes.Skip(5).Distinct(), Is.EquivalentTo(new[] { 2, 3, 4 }));
    }

    [TestCase("gold")]
    [TestCase("shot-minigun")]
    public void Nothing_sounds_the_same_twice_in_a_row(string name)
    {
        var takes = Pick(name, 200);
        Assert.That(takes.Distinct().Count(), Is.EqualTo(runtime.Sound.Find(name).TakeCount));
        Assert.That(takes.Zip(takes.Skip(1)), Has.None.Matches<(int First, int Second)>(pair => pair.First == pair.Second));
    }

    [Test]
    public void Volume_side_and_mute_reach_the_ear_while_the_sound_goes_on()
    {
        var mixer = new Mixer();
        var bus = new SoundBus("Master").Add("Effects");
        var clip = Rendered("loop");
        var play = new SoundPlay(mixer, mixer.Play(clip, 0, bus, 0.5f, 0.25f, 8));
        var (left, right) = Loudness(mixer);
        Assert.That(right / left, Is.EqualTo(0.5f).Within(0.001f));

        bus.VolumeDb = -80;
        Loudness(mixer);   // a new volume is reached only at the end of one buffer
        Assert.That(Loudness(mixer), Is.EqualTo((0f, 0f)));
        bus.VolumeDb = -6;
        Loudness(mixer);
        Assert.That(Loudness(mixer).Left / left, Is.EqualTo(0.5f).Within(0.01f));

        play.Stop();
        Assert.That(Loudness(mixer).Left, Is.GreaterThan(0), "it fades instead of clicking");
        Assert.That((mixer.VoiceCount, Loudness(mixer).Left), Is.EqualTo((0, 0f)));
    }

    [Test]
    public void Equal_sounds_at_once_do_not_pile_up()
    {
        var clip = Rendered("waves");
        Assert.That(Peak(4), Is.LessThan(1.5f * Peak(1)).And.GreaterThan(Peak(1)));

        float Peak(int plays)
        {
            var (mixer, bus, buffer) = (new Mixer(), new SoundBus("Master"), new float[1024]);
            for (var i = 0; i < plays; i++)
                mixer.Play(clip, 0, bus, 0.1f, 0.1f, 8);
            var peak = 0f;
            while (mixer.VoiceCount > 0)
            {
                mixer.Fill(buffer);
                peak = Math.Max(peak, buffer.Max());
            }
            return peak;
        }
    }

    [Test]
    public void Everything_is_softer_beside_what_must_not_be_missed()
    {
        var (effect, warning) = (Rendered("loop"), new SoundClip("warning", null) { IsInFront = true, Takes = Rendered("loop").Takes });
        Assert.That(Level(null), Is.GreaterThan(1.4f * Level(warning)));

        float Level(SoundClip? beside)
        {
            var (mixer, bus) = (new Mixer(), new SoundBus("Master"));
            mixer.Play(effect, 0, bus, 1, 0, 8);
            if (beside != null)
                mixer.Play(beside, 0, bus, 0, 1, 8);
            Loudness(mixer);
            return Loudness(mixer).Left;
        }
    }

    [Test]
    public void A_crowd_of_equal_sounds_is_hardly_louder_than_one()
    {
        var clip = Rendered("waves");
        Assert.That(Power(10), Is.LessThan(4 * Power(1)));

        float Power(int plays)
        {
            var (mixer, bus, buffer, power) = (new Mixer(), new SoundBus("Master"), new float[2 * 441], 0f);
            for (var i = 0; i < plays || mixer.VoiceCount > 0; i++)
            {
                if (i < plays)
                    mixer.Play(clip, 0, bus, 0.1f, 0.1f, 99);
                mixer.Fill(buffer);
                power += buffer.Sum(sample => sample * sample);
            }
            return power;
        }
    }

    [Test]
    public void A_source_that_begins_anew_many_times_in_a_frame_is_heard_at_once_and_as_loud_as_ever()
    {
        var (mixer, bus, clip) = (new Mixer(), new SoundBus("Master"), Rendered("loop"));
        var play = Play();
        for (var i = 0; i < 20; i++)
        {
            play.Stop();
            play = Play();
        }
        var alone = new Mixer();
        alone.Play(clip, 0, bus, 0.5f, 0.5f, 8);
        Assert.That(Loudness(mixer).Left, Is.EqualTo(Loudness(alone).Left).Within(0.001f));

        SoundPlay Play() => new(mixer, mixer.Play(clip, 0, bus, 0.5f, 0.5f, 8));
    }

    [Test]
    public void A_bus_fades_in_the_time_it_is_given()
    {
        var bus = runtime.Sound.Master;
        bus.FadeTo(-80, 1);
        runtime.Step(0.5);
        Assert.That(bus.Factor, Is.EqualTo(0.5f).Within(0.05f));
        runtime.Step(0.6);
        Assert.That(bus.Factor, Is.Zero);
    }

    [Test]
    public void A_layer_fades_in_where_the_tune_is()
    {
        var clip = Rendered("music/song");
        var takes = clip.Takes![0];
        var mixer = new Mixer();
        var play = new SoundPlay(mixer, mixer.Play(clip, 0, new SoundBus("Master"), 1, 1, 8));
        var buffer = new float[takes.Length * 2];   // as long as the loop
        mixer.Fill(buffer);
        Assert.That(buffer[10001] / Mixer.Headroom * 32767, Is.EqualTo(takes.Layers[0][10001]).Within(1));
        play.FadeLayer("fight", 1, 0.5f);
        mixer.Fill(buffer);
        mixer.Fill(buffer);
        for (var i = 0; i < buffer.Length; i += 501)
            Assert.That(buffer[i] / Mixer.Headroom * 32767, Is.EqualTo(takes.Layers[0][i] + takes.Layers[1][i]).Within(2));
    }

    [TestCase(0)]
    [TestCase(1, Description = "another one was asked for between them and never came")]
    public void A_tune_goes_on_until_the_next_one_is_there(int skipped)
    {
        var (mixer, bus) = (new Mixer(), new SoundBus("Master"));
        var next = Rendered("music/song");
        var takes = next.Takes;
        next.Takes = null;   // as if the tune were not rendered yet
        var last = Play(Rendered("loop"));
        Loudness(mixer);
        for (var i = 0; i <= skipped; i++)
        {
            var before = last;
            last = Play(i == skipped ? next : ClipReader.Read(SoundFolders.Samples, "music/song"));
            before.GiveWayTo(last, 0.1f);
        }
        for (var i = 0; i < 50; i++)
            Assert.That(Loudness(mixer).Left, Is.GreaterThan(0));
        next.Takes = takes;
        for (var i = 0; i < 50; i++)
            Loudness(mixer);
        Assert.That((mixer.VoiceCount, last.IsPlaying), Is.EqualTo((1, true)));

        SoundPlay Play(SoundClip clip) => new(mixer, mixer.Play(clip, 0, bus, 1, 1, 8));
    }

    [Test]
    public void A_tune_is_heard_while_the_rest_of_it_is_rendered()
    {
        var clip = ClipReader.Read(SoundFolders.Samples, "music/song");
        var (start, middle) = (new Mixer(), new Mixer());
        clip.Render(begun =>
        {
            clip.Takes = begun;
            start.Play(clip, 0, new SoundBus("Master"), 1, 1, 8);
            middle.Play(clip, 0, new SoundBus("Master"), 1, 1, 8, position: clip.LongestLength / 2);
            Assert.That((Loudness(start).Left > 0, Loudness(middle).Left), Is.EqualTo((true, 0f)));
        });
        Assert.That(Loudness(middle).Left, Is.GreaterThan(0), "it has waited");
    }

    [Test]
    public void Playing_allocates_nothing()
    {
        var source = Place("trap-saw");
        source.IsPlaced = true;
        var before = 0L;
        for (var i = 0; i < 100; i++)
        {
            if (i == 10)
                before = GC.GetAllocatedBytesForCurrentThread();
            source.Play();
            runtime.RunFrame(1 / 60.0);
        }
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }

    [TestCase(0, 1, 1)]
    [TestCase(5, 0.625f, 1, Description = "on the right, still near")]
    [TestCase(-12.5f, 0.25f, 0.0625f, Description = "half way to where it is silent")]
    [TestCase(30, 0, 0)]
    public void A_placed_source_fades_with_the_distance_and_comes_from_its_side(float x, float left, float right)
    {
        var source = Place("trap-saw");
        source.IsPlaced = true;
        source.Transform.Position = new Vector3(x + 3, 0, 7);
        Assert.That(source.Sides(new Vector2(3, 0)), Is.EqualTo((left, right)));
        runtime.Clock.TimeScale = 0;
        Assert.That(source.Sides(new Vector2(3, 0)), Is.EqualTo((0, 0)), "nothing moves there in a pause");
    }

    private static SoundClip Rendered(string name)
    {
        var clip = ClipReader.Read(SoundFolders.Samples, name);
        clip.Takes = clip.Render();
        return clip;
    }

    /// <summary>The mean loudness of the left and right side while the loop plays twice.</summary>
    private static (float Left, float Right) Loudness(Mixer mixer)
    {
        var buffer = new float[2 * 8820];
        mixer.Fill(buffer);
        var (left, right) = (0f, 0f);
        for (var i = 0; i < buffer.Length; i += 2)
            (left, right) = (left + Math.Abs(buffer[i]), right + Math.Abs(buffer[i + 1]));
        return (left / 8820, right / 8820);
    }
}
