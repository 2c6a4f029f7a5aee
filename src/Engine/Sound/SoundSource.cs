using System.Numerics;

namespace Engine.Sound;

/// <summary>Plays one clip, one play at a time: playing again starts it anew. It stops when it is switched off.</summary>
public sealed class SoundSource : Component
{
    /// <summary>How far to one side something beside the screen sounds.</summary>
    private const float MostPan = 0.75f;

    private SoundPlay play;
    private int leftAt;   // the sample at which another one took its place

    /// <summary>An effect by its name, a tune as "music/name".</summary>
    public required string Clip { get; set; }

    /// <summary>None: the master bus.</summary>
    public SoundBus? Bus { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>Goes on unheard.</summary>
    public bool IsMuted { get; set; }

    /// <summary>Fades with the distance to the listener and comes from its side. While the game's clock stands still, it goes on unheard.</summary>
    public bool IsPlaced { get; set; }

    /// <summary>Up to here a placed source is as loud as ever.</summary>
    public float NearDistance { get; set; } = 5;

    /// <summary>From here on a placed source is silent.</summary>
    public float FarDistance { get; set; } = 20;

    public bool IsPlaying => play.IsPlaying;

    public void Play() => Play(position: 0);

    /// <summary>Plays in place of another source, or of what this one played, which fades out as soon as the new sound is there.</summary>
    /// <param name="before">what plays now</param>
    /// <param name="fadeSeconds">how long it fades</param>
    /// <param name="goesOn">not from the start, but where another one took its place</param>
    public void PlayAfter(SoundSource before, float fadeSeconds, bool goesOn = false)
    {
        var old = before.play;
        (before.play, before.leftAt) = (default, old.Position);
        Play(goesOn ? leftAt : 0);
        old.GiveWayTo(play, fadeSeconds);
    }

    public void Stop(float fadeSeconds = 0) => play.Stop(fadeSeconds);

    /// <summary>Makes a layer of the tune that plays louder or softer.</summary>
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
