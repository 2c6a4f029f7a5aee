/*
 * Runs the wheel's popup as a cycle. SetUp shows the ready button or the prize already won; a
 * finished claim raises OnTurned, and TurnWheel starts the animation. Tick then drives the wheel
 * until it stops, shows the prize and calls SetUp again. The isTurning flag tells Tick which half
 * of the cycle it is in.
 */
using Engine.UI;
using Game.Services.Ads;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>The wheel of fortune, which can be turned once a day. It brings an item, or a buff that lasts until the next turn.</summary>
[InLobby]
public sealed class UIPopupFortune : UIPopup
{
    public required UIFortuneLevel fortuneLevel;
    public required UIFortuneReady fortuneReady;
    public required UIFortuneRewardBuff fortuneRewardBuff;
    public required UIFortuneRewardItem fortuneRewardItem;
    public required UIFortuneReward fortuneReward;
    public required Entity plateTime;
    public required Text remainTime;
    public required Transform disc;
    public UIIcon[] fields = [];

    private WheelTurn turn = null!;
    private bool isTurning;
    private int shownSec;

    private static FortuneDataWrapper Fortune => DataBase.Current.GetLobby().GetFortune();

    protected override void Init()
    {
        base.Init();
        turn = new WheelTurn(disc, fields, Entity);
        // Each field takes the icon with its own index, so there must not be more fields than
        // entries in WheelField.Icons.
        for (var i = 0; i < fields.Length; i++)
            fields[i].SetUp(WheelField.Icons[i]);
        fortuneReady.OnTurned += TurnWheel;
    }

    protected override void Tick(float deltaTime)
    {
        ShowRemainTime();
        if (!isTurning)
        {
            // SetUp opens the ready view, so the test of ActiveSelf keeps this from repeating
            // every frame.
            if (Fortune.CanRun() && !fortuneReady.Entity.ActiveSelf)
                SetUp();   // midnight has brought the next turn
            return;
        }
        turn.Tick(deltaTime);
        if (turn.IsTurning)
            return;
        // Cleared in the frame in which the wheel stops, so that the prize is announced once per
        // turn.
        isTurning = false;
        if (Fortune.HasBuff())
            fortuneReward.ShowBuff();
        else
            fortuneReward.ShowItem();
        SetUp();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.GetUIManager().FindObject<UITutorial>()?.ShowTutorial(Lesson.Fortune);
        SetUp();
        // Has to follow SetUp, which opens the ready view and refreshes NeedsAd.
        if (fortuneReady.Entity.ActiveSelf && fortuneReady.NeedsAd)
            ATavrin.LogRewardedAd(AdPlacement.Fortune);
    }

    protected override void OnClose()
    {
        base.OnClose();
        // Abandons a running turn, so Tick does not announce its prize after the popup is opened
        // again; SetUp shows it instead.
        isTurning = false;
        fortuneReward.Close();
        DataBase.Current.GetTutorial().Complete(Lesson.Fortune);
    }

    public void SetUp()
    {
        fortuneLevel.SetUp();
        // Closing all three first leaves at most one open, and a turn that is available takes
        // precedence over an earlier prize.
        fortuneReady.Close();
        fortuneRewardBuff.Close();
        fortuneRewardItem.Close();
        if (Fortune.CanRun())
        {
            fortuneReady.Open();
            fortuneReady.SetUp();
        }
        else if (Fortune.HasBuff())
        {
            fortuneRewardBuff.Open();
            fortuneRewardBuff.SetUp();
        }
        else if (Fortune.HasItem())
        {
            fortuneRewardItem.Open();
            fortuneRewardItem.SetUp();
        }
    }

    // The result is saved before the wheel turns, so that leaving the popup loses nothing.
    private void TurnWheel()
    {
        isTurning = true;
        turn.Start(WheelField.FindToday(), variant: 0);
    }

    private void ShowRemainTime()
    {
        // Rounding up makes 0.2 seconds count as 1, so the plate stays until the time is really
        // over. The text is rewritten only when the whole second changes.
        var seconds = (int)Math.Ceiling(Fortune.GetRemainTime().TotalSeconds);
        plateTime.SetActive(seconds > 0 && !isTurning);
        if (seconds > 0 && seconds != shownSec)
            remainTime.Content = NumberFormat.FormatDuration(shownSec = seconds);
    }
}
