using Engine.UI;
using Game.Play;

namespace Game.UI.Onboarding;

/// <summary>
/// The film before the first start. This game has none, so the view ends as soon as it wakes; whoever would have to wait
/// for it asks all the same.
/// </summary>
public sealed class UIPrologue : UIObject
{
    public enum State
    {
        Ready,
        Playing,
        End,
    }

    public Button? skipButton;
    public State state = State.Ready;

    /// <summary>The one that is there, if any.</summary>
    public static UIPrologue? Instance { get; set; }

    /// <summary>Called once when the prologue ends.</summary>
    public static Action? OnEnd { get; set; }

    public static bool IsPlaying() => Instance.Exists() && Instance.state == State.Playing;

    /// <summary>Lets the player end the film from now on.</summary>
    public static void ShowSkip()
    {
        if (!Instance.Exists() || Instance.skipButton is not { Entity.ActiveSelf: false } button)
            return;
        button.Entity.SetActive(true);
        button.ClearClicked();
        button.Clicked += Instance.Finish;
    }

    protected override void Init()
    {
        base.Init();
        if (Instance.Exists())
        {
            Entity.Destroy();
            return;
        }
        Instance = this;
        skipButton?.Entity.SetActive(false);
        Finish();
    }

    protected override void Tick(float deltaTime)
    {
        if (this.GetPlayMode() != null)
            ShowSkip();
    }

    public void Finish()
    {
        state = State.End;
        var then = OnEnd;
        OnEnd = null;
        then?.Invoke();
        Entity.Destroy();
        Instance = null;
    }
}
