using Engine.UI;

namespace Game.UI.Start;

/// <summary>The film before the game. There is none so far, so it ends as soon as it begins.</summary>
public sealed class UIPrologue : UIObject
{
    public required PictureFrame videoPlayer;
    public required Button skipButton;

    private State state = State.Ready;

    /// <summary>Raised once, when the film ends.</summary>
    public static event Action? OnEnd;

    public enum State
    {
        Ready = 0,
        Playing = 1,
        End = 2,
    }

    public static UIPrologue? Instance { get; private set; }

    public static bool IsPlaying() => Instance is { state: State.Playing };

    /// <summary>Shows the button that skips the film. Called once the game is ready to begin.</summary>
    public static void ShowSkip() => Instance?.skipButton.Entity.SetActive(true);

    protected override void Init()
    {
        if (Instance.Exists())
        {
            Entity.Destroy();
            return;
        }
        Instance = this;
        Entity.SetActive(false);
        skipButton.Entity.SetActive(false);
        skipButton.Clicked += Finish;
        Finish();
    }

    public void Finish()
    {
        state = State.End;
        videoPlayer.Picture = null;
        Once.Call(ref OnEnd);
        Instance = null;
        Entity.Destroy();
    }
}
