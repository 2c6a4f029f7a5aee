using System.Globalization;
using Engine;
using Engine.Sound;
using Engine.UI;
using Sdk.Ads.House.Commercials;

namespace Sdk.Ads.House;

/// <summary>
/// Shows a commercial on the whole screen while the game stands still behind it. The player can close a commercial with a reward at any time, but only gets
/// the reward if he has seen its end. He can close others after a few seconds.
/// </summary>
public sealed class AdScreen : Component, IInterlude
{
    private const int AboveAll = 100;
    private const float SecondsUntilClose = 4;      // after this time a commercial without a reward can be closed
    private const float PartUntilBroken = 0.4f;

    public required Element stage;                  // contains the commercial
    public required Button btnPicture;
    public required Button btnClose;
    public required Text txtSeconds;
    public required Entity countdown;
    public required Entity gift;
    public required Button btnReward;           // appears when the reward is earned, and also closes the screen
    public required Entity question;
    public required Button btnStay;
    public required Button btnLeave;

    private Commercial commercial = null!;
    private float secondsLeft;      // the time until the reward is earned, or until the commercial can be closed
    private float secondsUntilBroken = float.MaxValue;
    private int shownSeconds = -1;
    private bool isClosed;

    /// <summary>Raised when the player touches the picture.</summary>
    public event Action? Pressed;

    /// <summary>Raised when the player has seen the commercial to its end.</summary>
    public event Action? Earned;

    /// <summary>Raised once at the end, with whether the commercial was seen to its end.</summary>
    public event Action<bool>? Closed;

    public SoundBus Sounds { get; private set; } = null!;

    public bool HasReward { get; private set; }

    public bool IsWatched { get; private set; }

    private static bool IsQuitting => Runtime.Current.Application is { WantsToQuit: true } or { IsQuitting: true };

    public static AdScreen Build(string commercialName, bool hasReward, SoundBus? sounds)
    {
        var screen = Runtime.Current.Layouts.Build<AdScreen>();
        screen.commercial = Commercial.Build(commercialName);
        screen.Sounds = screen.commercial.Sounds = sounds ?? FindBus();
        screen.HasReward = hasReward;
        screen.secondsLeft = hasReward ? screen.commercial.Seconds : SecondsUntilClose;
        return screen;
    }

    public void Begin()
    {
        Runtime.Current.Scenes.Persistent.Add(Entity);
        Entity.Get<Canvas>()!.Order = AboveAll;
        commercial.Entity.SetParent(stage.Entity, keepWorldPlace: false);
        commercial.Entity.Get<Element>()!.Place(new Rect(0, 0, stage.Width, stage.Height));
        btnPicture.Clicked += () => Pressed?.Invoke();
        btnClose.Clicked += Leave;
        btnStay.Clicked += () => question.SetActive(false);
        btnLeave.Clicked += Close;
        btnReward.Clicked += Close;
        gift.SetActive(HasReward);
        btnClose.Entity.SetActive(HasReward);
        Runtime.Current.Interlude = this;
        Run(0);
    }

    /// <summary>Stops the commercial before its end, to test how the game handles such a fault.</summary>
    public void BreakOff() => secondsUntilBroken = PartUntilBroken * commercial.Seconds;

    public void Run(float seconds)
    {
        if (IsQuitting)
        {
            Close();
            return;
        }
        if (Runtime.Current.Application.IsPaused || question.ActiveSelf)
            return;   // the commercial waits while the player is in another program or has to answer a question
        commercial.Advance(seconds);
        secondsUntilBroken -= seconds;
        if (secondsUntilBroken <= 0)
            Close();
        else if (!IsWatched)
            CountDown(seconds);
    }

    public void Close()
    {
        if (isClosed)
            return;
        isClosed = true;
        if (Runtime.Current.Interlude == this)
            Runtime.Current.Interlude = null;
        Entity.Destroy();
        Closed?.Invoke(IsWatched);
    }

    // The game stands still while the screen is open, so this frame should not exist. If it does, something has gone wrong, and the screen closes instead of
    // covering the game for ever.
    protected override void OnFrame(float frameTime)
    {
        if (Runtime.Current.Interlude != this)
            Close();
    }

    private static SoundBus FindBus()
    {
        const string Name = "Advertisement";
        var master = Runtime.Current.Sound.Master;
        return master.Find(Name) ?? master.Add(Name);
    }

    private void Leave()
    {
        if (HasReward && !IsWatched)
            question.SetActive(true);
        else
            Close();
    }

    private void CountDown(float seconds)
    {
        secondsLeft -= seconds;
        if (secondsLeft <= 0)
        {
            IsWatched = true;
            countdown.SetActive(false);
            btnReward.Entity.SetActive(HasReward);
            btnClose.Entity.SetActive(true);
            Earned?.Invoke();
            return;
        }
        var whole = (int)MathF.Ceiling(secondsLeft);
        if (whole == shownSeconds)
            return;
        shownSeconds = whole;
        txtSeconds.Content = whole.ToString(CultureInfo.InvariantCulture);
    }
}
