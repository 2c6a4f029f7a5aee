using Engine.Sound;
using Engine.UI;
using Game.Fights.Weapons.Aims;
using Game.Sound;
using ListenProgram;

namespace Game.Tests.Sound;

public sealed class SoundManagerTests
{
    private TestGame game = null!;
    private ASoundManager sounds = null!;

    [SetUp]
    public void Start()
    {
        game = new TestGame();
        sounds = SoundKit.BuildManager();
        game.Framework.SetService(sounds);
        game.Runtime.Scenes.Persistent.Add(sounds.Entity);
        game.Step();
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void One_tune_plays_and_goes_on_when_it_is_asked_for_again()
    {
        sounds.PlayLobbyBgm();
        game.Step(60);
        sounds.PlayLobbyBgm();
        Assert.That((sounds.lobby.IsPlaying, sounds.title.IsPlaying), Is.EqualTo((true, false)));
        sounds.PlayClearBgm();
        Assert.That((sounds.lobby.IsPlaying, sounds.dungeonClear.IsPlaying), Is.EqualTo((false, true)));
        game.Step(30);
        Assert.That(sounds.dungeonClear.IsPlaying, Is.False, "a jingle ends");
    }

    [Test]
    public void A_run_begins_calmly_after_a_defeat_in_a_fight()
    {
        using var folder = new TemporaryFolder();
        var path = Path.Combine(folder.Path, "runs.wav");
        using (new Recorder(game.Runtime.Sound, path))
        {
            sounds.PlayDungeonBgm();
            game.Step(10);
            sounds.SetFighting(true);
            game.Step(10);
            sounds.PlayFailBgm();
            game.Step(10);
            sounds.PlayDungeonBgm();
            game.Step(10);
        }
        var crypt = new Recording(path, 400).PowersOf(sounds.dungeon.Clip);
        double Level(int second) => Loudness.Integrate(crypt[(second * 10)..((second + 8) * 10)]);
        Assert.That((Level(11) - Level(1), Level(31) - Level(1)), Is.EqualTo((4.0, 0.0)).Within(1.5));
    }

    [Test]
    public void Music_is_softer_in_the_pause_of_a_fight_than_in_the_fight()
    {
        using var folder = new TemporaryFolder();
        var path = Path.Combine(folder.Path, "pause.wav");
        using (new Recorder(game.Runtime.Sound, path))
        {
            sounds.PlayDungeonBgm();
            sounds.SetFighting(true);
            foreach (var pause in new[] { false, true, false })
            {
                sounds.SetPaused(pause);
                game.Step(10);
            }
        }
        var music = new Recording(path, 300).PowersOf(sounds.dungeon.Clip);
        double Level(int second) => Loudness.Integrate(music[(second * 10)..((second + 8) * 10)]);
        Assert.That((Level(11) - Level(1), Level(21) - Level(1)), Is.EqualTo((-13.0, 0.0)).Within(1.5));
    }

    [Test]
    public void Map_camp_and_shop_go_on_where_they_were_left_also_after_a_run()
    {
        using var folder = new TemporaryFolder();
        var path = Path.Combine(folder.Path, "visits.wav");
        Action[] places = [sounds.PlayLobbyBgm, sounds.PlayBaseCampBgm, sounds.PlayDefenceBgm];
        using (new Recorder(game.Runtime.Sound, path))
        {
            foreach (var enter in (Action[])[.. places, sounds.PlayDungeonBgm, .. places])
            {
                enter();
                game.Step(8);
            }
        }
        var recording = new Recording(path, 560);
        foreach (var (tune, start) in new[] { (sounds.lobby, 0), (sounds.baseCamp, 8), (sounds.defence, 16) })
        {
            double Level(int second) => Loudness.Integrate(recording.PowersOf(tune.Clip)[(second * 10)..((second + 1) * 10)]);
            var differences = Enumerable.Range(start + 1, 6).Select(second => Math.Abs(Level(second) - Level(second + 32)));
            Assert.That(differences.Average(), Is.GreaterThan(0.2), tune.Clip);
        }
    }

    [Test]
    public void A_mark_that_comes_anew_in_each_frame_warns_once()
    {
        using var folder = new TemporaryFolder();
        var path = Path.Combine(folder.Path, "marks.wav");
        game.Runtime.Scenes.Persistent.Add(SoundKit.BuildDungeonSound().Entity);
        var mark = new AAim();
        game.Place(mark);
        mark.Hide();
        using (new Recorder(game.Runtime.Sound, path))
        {
            foreach (var pause in new[] { 0.0, 1 })
            {
                game.Step(pause);
                for (var i = 0; i < 10; i++, game.Runtime.RunFrame(1 / 60.0))
                {
                    mark.ResetGauge();
                    mark.Hide();
                }
            }
        }
        Assert.That(new Recording(path, 20).Plays.Count(play => play.Sound == "warning"), Is.EqualTo(2), "one for each attack");
    }

    [Test]
    public void Music_is_heard_for_as_long_as_the_player_looks_at_his_result()
    {
        sounds.PlayClearBgm();
        game.Step(30);
        Assert.That(sounds.baseCamp.IsPlaying);
    }

    [Test]
    public void A_boss_takes_his_tune_with_him_and_a_moment_belongs_to_the_victory()
    {
        sounds.PlayBossBgm();
        game.Step(1);
        sounds.PlayDungeonBgm();
        game.Step(2);
        Assert.That((sounds.boss.IsPlaying, sounds.dungeon.IsPlaying), Is.EqualTo((false, false)));
        game.Step(6);
        Assert.That(sounds.dungeon.IsPlaying);
    }

    [Test]
    public void A_game_behind_another_window_is_silent()
    {
        var (application, master) = (game.Runtime.Application, game.Runtime.Sound.Master);
        application.SetFocus(false);
        application.SetPaused(true);
        application.SetPaused(false);
        Assert.That(master.VolumeDb, Is.EqualTo(-80));
        application.SetFocus(true);
        Assert.That(master.VolumeDb, Is.Zero);

        sounds.Entity.Destroy();
        game.Step();
        application.SetFocus(false);
        game.Runtime.Scenes.Persistent.Add(SoundKit.BuildManager().Entity);
        game.Step();
        Assert.That(master.VolumeDb, Is.EqualTo(-80), "also when he had turned away before it began");
    }

    [Test]
    public void Both_channels_are_on_at_first_and_stay_as_the_player_left_them()
    {
        Assert.That((sounds.IsBgmOn(), sounds.IsAfxOn(), sounds.GetBgmGroup().VolumeDb), Is.EqualTo((true, true, 0f)));
        game.Runtime.Settings.SetInt(ASoundManager.WishedAfxKey, 1);
        sounds.SetAfxOn(false);   // the game does this while it loads
        Assert.That((sounds.GetAfxGroup().VolumeDb, sounds.GetAdGroup().VolumeDb), Is.EqualTo((-80f, 0f)));
        game.Runtime.Settings.Delete(ASoundManager.WishedAfxKey);
        sounds.SetAfxOn(true);
        sounds.SetBgmOn(false);
        sounds.PlayLobbyBgm();
        Assert.That((sounds.GetBgmGroup().VolumeDb, sounds.lobby.IsPlaying), Is.EqualTo((-80f, true)), "it goes on unheard");
        var settings = game.Runtime.Settings;
        Assert.That((settings.GetInt("BGM"), settings.GetInt("AFX")), Is.EqualTo((0, 1)));
    }

    [Test]
    public void A_refusal_that_is_told_twice_at_once_is_heard_once()
    {
        foreach (var owner in new[] { "UIToastMessage", "TooPoor", "UIToastMessage", "TooPoor" })
            sounds.PlayCue(owner, "sound");
        Assert.That(game.Runtime.Sound.VoiceCount, Is.EqualTo(2));
    }

    [TestCase(3, 1, Description = "three sound, the fourth cuts none")]
    [TestCase(4, 2, Description = "four sound, the fifth cuts the oldest")]
    public void Too_many_voices_of_one_clip_cut_the_oldest(int before, int cut)
    {
        var configs = Configs.Current;
        Configs.Current = new Configs { afxLimitCount = 3 };
        var other = Place("helicopter");
        sounds.PlayAfx(other);
        var voices = Enumerable.Range(0, before + 1).Select(_ => Place("trap-saw")).ToList();
        foreach (var voice in voices)
            sounds.PlayAfx(voice);
        Configs.Current = configs;
        Assert.That(voices.FindIndex(voice => voice.IsPlaying) + 1, Is.EqualTo(cut));
        Assert.That(other.IsPlaying);
    }

    [Test]
    public void An_effect_outlives_its_maker_and_is_switched_off_when_it_has_ended()
    {
        var maker = new Entity("Maker");
        var shot = SoundKit.AddAfx(maker, "Weapon/pistol", "fireSound")!;
        game.Runtime.Scenes.Persistent.Add(maker);
        game.Step();
        shot.PlaySound(true);
        maker.SetActive(false);
        var source = shot.audioSourceList.Single(one => one.IsPlaying);
        game.Step(5);
        Assert.That((source.IsPlaying, source.Entity.ActiveInHierarchy), Is.EqualTo((false, false)));

        maker.SetActive(true);
        sounds.SetAfxOn(false);
        shot.PlaySound(true);
        Assert.That(shot.audioSourceList.Any(one => one.IsPlaying), Is.False, "nothing starts while effects are off");
        maker.Destroy();
        game.Step();
        Assert.That(source.Exists(), Is.False);
    }

    [Test]
    public void A_fire_that_has_gone_out_while_effects_were_off_is_not_heard_again()
    {
        var pool = new Entity("Pool");
        var burning = SoundKit.AddAfx(pool, "Pool/fire/", "burningSound")!;
        game.Runtime.Scenes.Persistent.Add(pool);
        game.Step();
        burning.PlaySound(true);
        game.Step(10);
        Assert.That(game.Runtime.Sound.VoiceCount, Is.EqualTo(1));
        sounds.SetAfxOn(false);
        burning.PlaySound(false);
        sounds.SetAfxOn(true);
        game.Step(1);
        Assert.That(game.Runtime.Sound.VoiceCount, Is.Zero);
    }

    [Test]
    public void Every_control_of_a_view_clicks()
    {
        SoundKit.AddClickSounds();
        var view = game.Runtime.Layouts.Build("UIPopupMessageBox");
        game.Runtime.Scenes.Persistent.Add(view);
        game.Step();
        view.Get<UIPopup>()!.Open();
        game.Step(1);   // until the sound of the popup itself is over
        var button = view.GetAllInChildren<Button>().First(one => one.Entity.ActiveInHierarchy);
        Assert.That(game.Runtime.Sound.VoiceCount, Is.Zero);
        game.Tap(button);
        Assert.That(game.Runtime.Sound.VoiceCount, Is.EqualTo(2), "the button, and the popup that it closes");
    }

    private SoundSource Place(string clip)
    {
        var source = new SoundSource { Clip = clip };
        game.Place(source);
        return source;
    }
}
