using Engine;
using Engine.Animation;
using Engine.Sound;
using Engine.UI;

namespace Sdk.Ads.House.Commercials;

/// <summary>
/// A short commercial for an invented product from the world of the game. Its layout <c>Commercial…</c> defines the picture, and its script the movements and
/// sounds.
/// </summary>
public sealed class Commercial : Component
{
    private List<Animator> animators = [];
    private SoundPlay tune;

    public required float Seconds { get; init; }

    /// <summary>The sound bus on which the commercial plays its sounds; null for the master bus.</summary>
    public SoundBus? Sounds { get; set; }

    /// <summary>The names of all commercials, which are those of their scripts.</summary>
    public static IEnumerable<string> Names()
    {
        var folder = Runtime.Current.Assets.PathOf("commercials");
        return Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder, "*.txt").Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal)
            : [];
    }

    public static Commercial Build(string name)
    {
        var stage = Runtime.Current.Layouts.Build("Commercial" + name);
        var clip = CommercialScript.Read(Runtime.Current.Assets.PathOf($"commercials/{name}.txt"));
        foreach (var track in clip.Tracks)
        {
            if (stage.FindChild(track.Part) is not { } part)
                Log.Error($"commercials/{name}.txt moves '{track.Part}', which is not in its layout");
            else if (track.Channel == Channel.Alpha && part.Get<IFadable>() == null)
                part.Add(new CanvasGroup());
        }
        var commercial = stage.Add(new Commercial { Seconds = clip.Seconds });
        stage.Add(new Animator { Controller = new AnimatorController().State("Play", clip) });
        commercial.animators = stage.GetAllInChildren<Animator>(includeInactive: true);
        return commercial;
    }

    /// <summary>Moves the commercial on by some seconds. The caller has to do this, because the game's own frames stand still meanwhile.</summary>
    public void Advance(float seconds)
    {
        foreach (var animator in animators)
        {
            if (animator.IsLive)
                animator.Advance(seconds);
        }
    }

    /// <summary>Plays a sound. Called by the script.</summary>
    public void PlaySound(string name) => Runtime.Current.Sound.Play(name, Sounds);

    /// <summary>Plays a tune until the commercial ends. Called by the script.</summary>
    public void PlayTune(string name) => tune = Runtime.Current.Sound.Play("music/" + name, Sounds);

    protected override void OnDestroyed() => tune.Stop();
}
