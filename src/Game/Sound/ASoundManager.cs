using Engine.Sound;
using Engine.Storage;

namespace Game.Sound;

/// <summary>
/// The music and sound effects of the whole game. One tune plays at a time, and the number of equal effects at the same time is
/// limited. The player can switch off both. The manager lives as long as the framework.
/// </summary>
public sealed class ASoundManager : SceneObject
{
    /// <summary>The setting that keeps the player's choice for sound effects while a loading screen has switched them off.</summary>
    public const string WishedAfxKey = "RestoreAFX";

    private const string BgmKey = "BGM";
    private const string AfxKey = "AFX";
    private const float SilentDb = -80;
    private const float PausedDb = -9;   // without the effects that hold it down in a fight, music would be louder in the pause
    private const string FightLayer = "fight";
    private const float TuneFadeSec = 0.5f;
    private const float HushSec = 1;
    private const float TriumphSec = 5;
    private const float OffSec = 0.25f;

    public required SoundSource title;
    public required SoundSource lobby;
    public required SoundSource dungeon;
    public required SoundSource boss;
    public required SoundSource dungeonClear;
    public required SoundSource dungeonFail;
    public required SoundSource defence;
    public required SoundSource baseCamp;

    private readonly List<SoundSource> voices = [];   // the sound effects that are playing, the oldest first
    private readonly Dictionary<string, long> cueFrames = [];   // by sound: the frame in which an event has played it last
    private SoundSource? current;
    private SoundSource? beforeDefence;   // what goes on after the fights of the lobby
    private bool bgmOn, afxOn, isFighting, isPaused;
    private double triumphEnd;   // 0 unless a boss has just died; then the time at which the music of the run comes back

    /// <summary>The look of the rooms in the current run, such as "crypt" or "mine".</summary>
    public string DungeonTheme { get; private set; } = "";

    protected override void Init()
    {
        foreach (var key in new[] { BgmKey, AfxKey })
        {
            if (!Settings.Has(key))
                Settings.SetInt(key, 1);
        }
        GetBgmGroup().GivesWay = true;
        foreach (var source in new[] { title, lobby, dungeon, boss, dungeonClear, dungeonFail, defence, baseCamp })
        {
            source.Bus = GetBgmGroup();
            source.Stop();
        }
    }

    protected override void OnStart()
    {
        Runtime.Current.Application.FocusChanged += OnWindowChanged;
        Runtime.Current.Application.Paused += OnWindowChanged;
        OnWindowChanged(now: true);   // called once now, since the player may have changed to another window during the start
        this.GetUIManager().PopupMoved += opens => PlayCue(nameof(UIObject), opens ? "open" : "close");
        SetBgmOn(Settings.GetInt(BgmKey) == 1);
        SetAfxOn(Settings.GetInt(AfxKey) == 1);
    }

    protected override void Release()
    {
        Runtime.Current.Application.FocusChanged -= OnWindowChanged;
        Runtime.Current.Application.Paused -= OnWindowChanged;
        base.Release();
    }

    protected override void Tick(float deltaTime)
    {
        if (triumphEnd > 0 && Runtime.Current.Clock.RealTime >= triumphEnd)
            PlayBgm(dungeon, TuneEntry.Section);
        if ((current == dungeonClear || current == dungeonFail) && !current.IsPlaying)
            PlayBaseCampBgm();   // the result may stay open longer than its short tune lasts, so the music of the camp follows
    }

    public bool IsBgmOn() => bgmOn;

    public bool IsAfxOn() => afxOn;

    /// <summary>Music that is switched off goes on silently.</summary>
    public void SetBgmOn(bool on)
    {
        bgmOn = on;
        Settings.SetInt(BgmKey, on ? 1 : 0);
        FadeBgm();
    }

    public void SetAfxOn(bool on)
    {
        afxOn = on;
        Settings.SetInt(AfxKey, on ? 1 : 0);
        GetAfxGroup().FadeTo(on ? 0 : SilentDb, on ? 0 : OffSec);
        GetAdGroup().VolumeDb = on || Settings.GetInt(WishedAfxKey) == 1 ? 0 : SilentDb;
    }

    public SoundBus GetBgmGroup() => FindGroup("BGM");

    public SoundBus GetAfxGroup() => FindGroup("AFX");

    /// <summary>The sound channel of advertisements. Unlike sound effects, they are also heard on loading screens.</summary>
    public SoundBus GetAdGroup() => FindGroup("Advertisement");

    /// <summary>Changes the music to this tune, unless it is playing already.</summary>
    public void PlayBgm(SoundSource source) => PlayBgm(source, TuneEntry.Start);

    /// <summary>Sets the look of the rooms, which decides how steps sound, and the music of the run.</summary>
    public void SetDungeonTheme(string theme, string music)
    {
        DungeonTheme = theme;
        Runtime.Current.Sound.Prepare(boss.Clip);   // loaded now, because a boss appears without warning
        if (SoundCues.Load().Find("Theme", music) is not { } tune || tune == dungeon.Clip)
            return;
        dungeon.Clip = tune;
        Runtime.Current.Sound.Prepare(tune);
        if (current != dungeon)
            return;
        dungeon.PlayAfter(dungeon, TuneFadeSec);
        FadeFight(0);
    }

    /// <summary>Adds the instruments for fights to the music of the run, or removes them.</summary>
    public void SetFighting(bool value)
    {
        isFighting = value;
        FadeFight(TuneFadeSec);
    }

    /// <summary>Makes the music softer and takes the instruments for fights away while the player looks at something else.</summary>
    public void SetPaused(bool value)
    {
        isPaused = value;
        FadeFight(TuneFadeSec);
        FadeBgm();
    }

    /// <summary>Makes the music of a boss more intense, for the second half of the fight.</summary>
    public void RaiseBossBgm() => boss.FadeLayer("boss", 1);

    public void PlayTitleBgm() => PlayBgm(title);

    /// <summary>
    /// Continues the music of the lobby where it stopped: visits are short, and the player would otherwise always hear its beginning.
    /// </summary>
    public void PlayLobbyBgm() => PlayBgm(lobby, TuneEntry.Left);

    /// <summary>
    /// Plays the music of the run, at its beginning and after the death of a boss. It goes on with the section that was broken off, since
    /// most runs are shorter than their tune. A boss's music ends at once, and a short silence follows.
    /// </summary>
    public void PlayDungeonBgm()
    {
        SetFighting(false);
        if (current != boss)
        {
            PlayBgm(dungeon, TuneEntry.Section);
            return;
        }
        Hush();
        triumphEnd = Runtime.Current.Clock.RealTime + TriumphSec;
    }

    /// <summary>Fades the music out.</summary>
    public void Hush()
    {
        current?.Stop(HushSec);
        (current, triumphEnd) = (null, 0);
    }

    /// <param name="moment">the name of the tune in the sound cues, for bosses that have one of their own</param>
    public void PlayBossBgm(string moment = nameof(boss))
    {
        boss.Clip = Find(moment) ?? boss.Clip;
        PlayBgm(boss);
    }

    /// <param name="isRecord">whether the run was faster than any before it, for which there is a fanfare of its own</param>
    public void PlayClearBgm(bool isRecord = false)
    {
        dungeonClear.Clip = Find(isRecord ? "record" : nameof(dungeonClear)) ?? dungeonClear.Clip;
        PlayBgm(dungeonClear);
    }

    public void PlayFailBgm() => PlayBgm(dungeonFail);

    /// <summary>Plays the music of the fights in the lobby: summons and quick runs.</summary>
    public void PlayDefenceBgm()
    {
        beforeDefence = current;
        PlayBgm(defence, TuneEntry.Left);
    }

    public void EndDefenceBgm() => PlayBgm(beforeDefence ?? lobby, TuneEntry.Left);

    public void PlayBaseCampBgm() => PlayBgm(baseCamp, TuneEntry.Left);

    /// <summary>
    /// Plays the sound of an event, such as the opening of a door, equally loud everywhere. If several objects ask for it in the same frame, it plays once.
    /// </summary>
    /// <param name="owner">as in <see cref="SoundCues.Find"/></param>
    /// <param name="moment">as in <see cref="SoundCues.Find"/></param>
    /// <param name="leadsAway">goes on during the loading screen, which switches effects off</param>
    public void PlayCue(string owner, string moment, bool leadsAway = false)
    {
        var (sound, frame) = (SoundCues.Load().Find(owner, moment), Runtime.Current.Clock.FrameNumber);
        if (!afxOn || sound == null || cueFrames.GetValueOrDefault(sound, -1) == frame)
            return;
        cueFrames[sound] = frame;
        Runtime.Current.Sound.Play(sound, leadsAway ? null : GetAfxGroup());
    }

    /// <summary>Plays a sound effect. If too many of the same kind are playing, the oldest one ends.</summary>
    public void PlayAfx(SoundSource? source)
    {
        if (!source.Exists())
            return;
        voices.RemoveAll(static voice => !voice.IsPlaying);
        voices.Remove(source);   // removed first, since it is added again as the newest
        var (count, oldest) = (0, -1);
        for (var i = 0; i < voices.Count; i++)
        {
            if (voices[i].Clip != source.Clip)
                continue;
            count++;
            if (oldest < 0)
                oldest = i;
        }
        if (count > Configs.Current.afxLimitCount)
        {
            voices[oldest].Stop();
            voices.RemoveAt(oldest);
        }
        voices.Add(source);
        source.Play();
    }

    /// <summary>Stops keeping track of the sound effects that are playing; they end by themselves.</summary>
    public void ClearAfx() => voices.Clear();

    private static Settings Settings => Runtime.Current.Settings;

    private static string? Find(string moment) => SoundCues.Load().Find(nameof(ASoundManager), moment);

    private void PlayBgm(SoundSource source, TuneEntry entry)
    {
        if (source == current)
            return;
        source.PlayAfter(current ?? source, TuneFadeSec, entry);
        (current, triumphEnd) = (source, 0);
        FadeFight(0);
    }

    // The tunes of bosses have these instruments all the time.
    private void FadeFight(float seconds)
    {
        if (current != boss)
            current?.FadeLayer(FightLayer, isFighting && !isPaused ? 1 : 0, seconds);
    }

    private void FadeBgm() => GetBgmGroup().FadeTo(!bgmOn ? SilentDb : isPaused ? PausedDb : 0, OffSec);

    // The game is silent while its window is in the background.
    private static void OnWindowChanged(bool now)
    {
        var application = Runtime.Current.Application;
        Runtime.Current.Sound.Master.FadeTo(application is { HasFocus: true, IsPaused: false } ? 0 : SilentDb, OffSec);
    }

    private static SoundBus FindGroup(string name)
    {
        var master = Runtime.Current.Sound.Master;
        return master.Find(name) ?? master.Add(name);
    }
}
