using System.Numerics;

namespace Engine.Sound;

/// <summary>Where a sound begins that takes the place of another one.</summary>
public enum TuneEntry
{
    Start,

    /// <summary>With the section that sounded when this source last stopped.</summary>
    Section,

    /// <summary>Exactly where this source last stopped.</summary>
    Left,
}

/// <summary>Plays one clip. Playing again starts it anew, and switching the source off stops it.</summary>
public sealed class SoundSource : Component
{
    /// <summary>How far to one side a sound from beyond the edge of the screen is moved.</summary>
    private const float MostPan = 0.75f;

    private SoundPlay play;
    private int leftAt;   // the sample of the clip at which the source last stopped, to go on from there later

    /// <summary>The name of an effect, or of a tune as "music/name".</summary>
    public required string Clip
    {
        get;
        set => (field, leftAt) = (value, field == value ? leftAt : 0);
    }

    /// <summary>The bus to play on; null for the master bus.</summary>
    public SoundBus? Bus { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>Whether the source plays on without being heard.</summary>
    public bool IsMuted { get; set; }

    /// <summary>
    /// Whether the sound gets softer with its distance to the listener and comes from its direction. Such a sound cannot be heard while the game is paused.
    /// </summary>
    public bool IsPlaced { get; set; }

    /// <summary>Up to this distance a placed source has its full volume.</summary>
    public float NearDistance { get; set; } = 5;

    /// <summary>From this distance on a placed source is silent.</summary>
    public float FarDistance { get; set; } = 20;

    public bool IsPlaying => play.IsPlaying;

    internal int Position => play.Position;

    public void Play() => Play(position: 0);

    /// <summary>Plays instead of another source, or of this one's last sound. The old sound fades out as soon as the new one is ready.</summary>
    /// <param name="before">the source that plays now</param>
    /// <param name="fadeSeconds">how long the old sound fades</param>
    /// <param name="entry">where the new sound begins</param>
    public void PlayAfter(SoundSource before, float fadeSeconds, TuneEntry entry = TuneEntry.Start)
    {
        before.Leave();
        var old = before.play;
        before.play = default;
        Play(entry switch
        {
            TuneEntry.Section => Runtime.Current.Sound.Find(Clip).SectionAt(leftAt),
            TuneEntry.Left => leftAt,
            _ => 0,
        });
        old.GiveWayTo(play, fadeSeconds);
    }

    public void Stop(float fadeSeconds = 0)
    {
        Leave();
        play.Stop(fadeSeconds);
    }

    public void FadeLayer(string layer, float level, float seconds = 0.5f) => play.FadeLayer(layer, level, seconds);

    protected internal override void OnAfterFrame(float frameTime)
    {
        if (!play.IsPlaying)
            return;
        var (left, right) = Sides(Runtime.Current.Sound.Listener);
        play.SetVolume(left, right);
    }

    protected internal override void OnDisabled() => Stop();

    internal (float Left, float Right) Sides(Vector2 listener)
    {
        if (IsMuted || (IsPlaced && Runtime.Current.Clock.TimeScale == 0))
            return (0, 0);
        if (!IsPlaced)
            return (Volume, Volume);
        var way = new Vector2(Transform.Position.X, Transform.Position.Y) - listener;
        var near = Math.Clamp((FarDistance - way.Length()) / Math.Max(FarDistance - NearDistance, 0.001f), 0, 1);
        var pan = Math.Clamp(way.X / Math.Max(2 * NearDistance, 0.001f), -1, 1) * MostPan;
        var volume = Volume * near * near;
        return (volume * Math.Min(1, 1 - pan), volume * Math.Min(1, 1 + pan));
    }

    private void Leave() => leftAt = play.IsPlaying ? play.Position : leftAt;

    private void Play(int position)
    {
        play.Stop();
        if (!Enabled || !Entity.ActiveInHierarchy)
            return;
        var sound = Runtime.Current.Sound;
        var (left, right) = Sides(sound.Listener);
        play = sound.Play(sound.Find(Clip), Bus ?? sound.Master, left, right, IsPlaced, position);
    }
}
