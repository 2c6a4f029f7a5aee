using Engine.Sound;
using Engine.Storage;

namespace Game.Sound;

/// <summary>
/// The music and the effects of the whole game: one tune at a time, both channels to be switched off by the player, and
/// never too many voices of one effect. It lives as long as the framework that holds it.
/// </summary>
public sealed class ASoundManager : SceneObject
{
    /// <summary>While something loads, effects are off, and this setting says whether the player wants them.</summary>
    public const string WishedAfxKey = "RestoreAFX";

    private const string BgmKey = "BGM";
    private const string AfxKey = "AFX";
    private const float SilentDb = -80;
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

    private readonly List<SoundSource> voices = [];   // effects that passed the gate, the oldest first
    private SoundSource? current;
    private bool bgmOn, afxOn, isFighting;
    private (string? Sound, long Frame) lastCue;
    private double triumphEnd;   // 0: no boss has just died

    /// <summary>How the rooms of the run look: "crypt", "mine", …</summary>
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
        OnWindowChanged(now: true);   // the player may have turned away while the game started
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
            PlayBgm(dungeon);
        if ((current == dungeonClear || current == dungeonFail) && !current.IsPlaying)
            PlayBaseCampBgm();   // the player looks at the result for longer than a jingle lasts
    }

    public bool IsBgmOn() => bgmOn;

    public bool IsAfxOn() => afxOn;

    /// <summary>What is switched off goes on unheard.</summary>
    public void SetBgmOn(bool on)
    {
        bgmOn = on;
        Switch(GetBgmGroup(), BgmKey, on);
    }

    public void SetAfxOn(bool on)
    {
        afxOn = on;
        Switch(GetAfxGroup(), AfxKey, on);
        GetAdGroup().VolumeDb = on || Settings.GetInt(WishedAfxKey) == 1 ? 0 : SilentDb;
    }

    public SoundBus GetBgmGroup() => FindGroup("BGM");

    public SoundBus GetAfxGroup() => FindGroup("AFX");

    /// <summary>Of advertisements, which also come while something loads.</summary>
    public SoundBus GetAdGroup() => FindGroup("Advertisement");

    /// <summary>Makes this the one tune that plays. The one that plays already goes on.</summary>
    public void PlayBgm(SoundSource source) => PlayBgm(source, goesOn: false);

    /// <summary>Steps go by the look of the rooms, and so does the music, but for side runs.</summary>
    public void SetDungeonTheme(string theme, string music)
    {
        DungeonTheme = theme;
        Runtime.Current.Sound.Prepare(boss.Clip);   // he comes without notice
        if (SoundCues.Load().Find("Theme", music) is not { } tune || tune == dungeon.Clip)
            return;
        dungeon.Clip = tune;
        Runtime.Current.Sound.Prepare(tune);
        if (current != dungeon)
            return;
        dungeon.PlayAfter(dungeon, TuneFadeSec);
        if (isFighting)
            dungeon.FadeLayer(FightLayer, 1, 0);
    }

    /// <summary>While it is true, the music of the run plays its fighting voices too.</summary>
    public void SetFighting(bool value)
    {
        isFighting = value;
        if (current != boss)
            current?.FadeLayer(FightLayer, value ? 1 : 0);
    }

    /// <summary>The second half of a fight with a boss.</summary>
    public void RaiseBossBgm() => boss.FadeLayer("boss", 1);

    public void PlayTitleBgm() => PlayBgm(title);

    /// <summary>Nobody stays there for long, and with each visit begun anew he would hear the same first bars all evening.</summary>
    public void PlayLobbyBgm() => PlayBgm(lobby, goesOn: true);

    /// <summary>A run begins, or its boss is dead: either way the fight is over. The tune of a boss dies with him, and a moment belongs to the victory.</summary>
    public void PlayDungeonBgm()
    {
        SetFighting(false);
        if (current != boss)
        {
            PlayBgm(dungeon);
            return;
        }
        Hush();
        triumphEnd = Runtime.Current.Clock.RealTime + TriumphSec;
    }

    /// <summary>Lets the tune die away. The next one is asked for later.</summary>
    public void Hush()
    {
        current?.Stop(HushSec);
        (current, triumphEnd) = (null, 0);
    }

    /// <param name="moment">what the cues call the tune, if this boss has one of its own</param>
    public void PlayBossBgm(string moment = nameof(boss))
    {
        boss.Clip = SoundCues.Load().Find(nameof(ASoundManager), moment) ?? boss.Clip;
        PlayBgm(boss);
    }

    public void PlayClearBgm() => PlayBgm(dungeonClear);

    public void PlayFailBgm() => PlayBgm(dungeonFail);

    public void PlayDefenceBgm() => PlayBgm(defence, goesOn: true);

    public void PlayBaseCampBgm() => PlayBgm(baseCamp, goesOn: true);

    /// <summary>A new best: a short tune over the one that plays.</summary>
    public void PlayRecord()
    {
        if (SoundCues.Load().Find(nameof(ASoundManager), "record") is { } tune)
            Runtime.Current.Sound.Play(tune, GetBgmGroup());
    }

    /// <summary>Plays what the cues name for a moment, everywhere the same. What several want in one frame, such as the doors of a room, sounds once.</summary>
    /// <param name="owner">as in <see cref="SoundCues.Find"/></param>
    /// <param name="moment">as there</param>
    /// <param name="leadsAway">rings on under the loading view, which switches effects off</param>
    public void PlayCue(string owner, string moment, bool leadsAway = false)
    {
        var (sound, frame) = (SoundCues.Load().Find(owner, moment), Runtime.Current.Clock.FrameNumber);
        if (!afxOn || sound == null || lastCue == (sound, frame))
            return;
        lastCue = (sound, frame);
        Runtime.Current.Sound.Play(sound, leadsAway ? null : GetAfxGroup());
    }

    /// <summary>Plays an effect; when too many of its kind sound, the oldest of them ends.</summary>
    public void PlayAfx(SoundSource? source)
    {
        if (!source.Exists())
            return;
        voices.RemoveAll(static voice => !voice.IsPlaying);
        voices.Remove(source);   // plays anew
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

    /// <summary>Forgets the effects that sound; they end by themselves.</summary>
    public void ClearAfx() => voices.Clear();

    private static Settings Settings => Runtime.Current.Settings;

    private void PlayBgm(SoundSource source, bool goesOn)
    {
        if (source == current)
            return;
        source.PlayAfter(current ?? source, TuneFadeSec, goesOn);
        (current, triumphEnd) = (source, 0);
        if (isFighting)
            source.FadeLayer(FightLayer, 1, 0);
    }

    // Nobody wants to hear a game that lies behind another window.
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

    private static void Switch(SoundBus bus, string key, bool on)
    {
        bus.FadeTo(on ? 0 : SilentDb, on ? 0 : OffSec);
        Settings.SetInt(key, on ? 1 : 0);
    }
}
