using Engine.UI;
using Game.Cameras;

namespace Game.UI.Common;

/// <summary>
/// Advice for a player who is about to lose, or has just lost: a few lines, then a button that leads to a way of getting stronger. The player can switch the
/// advice off until midnight.
/// </summary>
[InLobby]
public sealed class UIGrowthGuide : UIPopup
{
    public required UIDialogue dialogue;
    public required Entity shortCut;
    public required Button btnShortCut;
    public required Text textShortCut;
    public required Toggle toggleConfirm;

    private DailySkip skip;
    private int reading;   // counts the guides that were opened, so that an older one stops when a new one begins

    /// <summary>Called once, when the guide closes: with true if the player follows its advice.</summary>
    public Action<bool>? OnAction { get; private set; }

    protected override void Init()
    {
        base.Init();
        btnShortCut.Clicked += Confirm;
        toggleConfirm.Changed += isOn => skip.Set(isOn);
    }

    /// <param name="id">the guide</param>
    /// <param name="onAction">called once at the end, with true if the player takes the way that the guide shows</param>
    /// <param name="skipIsOk">the answer when the player has switched the advice off for today</param>
    /// <param name="value">the number that the guide's lines tell, if there is one</param>
    public void GrowthGuide(int id, Action<bool>? onAction, bool skipIsOk, int value = 0)
    {
        var today = FindSkip(id);
        if (today.IsOn)
        {
            onAction?.Invoke(skipIsOk);
            return;
        }
        Answer(false);   // if another guide is still open, its caller gets its answer now
        (OnAction, skip) = (onAction, today);
        toggleConfirm.SetSilently(false);
        shortCut.SetActive(false);
        textShortCut.SetLocalizedText($"GrowthGuideGo_{id}");
        Open();
        OnGrowthGuide(id, value, ++reading).Forget();
    }

    /// <summary>Whether the player has switched a guide off for today.</summary>
    public static bool IsOff(int id) => FindSkip(id).IsOn;

    protected override void OnOpen()
    {
        base.OnOpen();
        HoldCamera(true);
    }

    protected override void OnClose()
    {
        var wasOpen = IsOpen();
        base.OnClose();
        reading++;
        if (wasOpen)
            HoldCamera(false);
        Answer(false);
    }

    private static DailySkip FindSkip(int id) => new($"ConfirmGrowthGuide_{id}");

    private async Task OnGrowthGuide(int id, int value, int number)
    {
        foreach (var line in GrowthGuideQueries.GetGrowthGuideSteps(this.GetTableStore(), id).ToList())
        {
            dialogue.SetUp(line, value);
            await Wait.Until(() => dialogue.Confirmed || reading != number, GetCancellationToken());
            if (reading != number)
                return;
        }
        dialogue.HideNext();
        shortCut.SetActive(true);
    }

    private void Confirm()
    {
        var onAction = OnAction;
        OnAction = null;
        Close();
        onAction?.Invoke(true);
    }

    private void Answer(bool isConfirmed)
    {
        var onAction = OnAction;
        OnAction = null;
        onAction?.Invoke(isConfirmed);
    }

    private void HoldCamera(bool isHeld)
    {
        if (this.GetGameCamera() is { } camera)
            camera.hold = isHeld;
    }
}
