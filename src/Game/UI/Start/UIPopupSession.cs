using Engine.UI;

namespace Game.UI.Start;

/// <summary>
/// For accounts that are used on two devices: asks whether this device shall take the account over, or tells that another
/// one has done so.
/// </summary>
public sealed class UIPopupSession : UIPopup
{
    public Text? textTitle;   // a layout can leave out any of these parts
    public Text? textBody;
    public Text? textYes;
    public Text? textNo;
    public Button? buttonYes;
    public Button? buttonNo;

    private TaskCompletionSource<bool>? pending;
    private IDisposable? hold;

    protected override void Init()
    {
        base.Init();
        if (buttonYes != null)
            buttonYes.Clicked += () => Answer(true);
        if (buttonNo != null)
            buttonNo.Clicked += () => Answer(false);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Answer(false);   // the back key closes the popup without an answer, which counts as no
    }

    // Ends the pause of the game if the popup is removed together with its scene.
    protected override void Release()
    {
        hold?.Dispose();
        base.Release();
    }

    /// <summary>Tells that another device uses the account. True if the player wants to take it over.</summary>
    public Task<bool> ShowSessionConflict() =>
        Show(RowText.GetText("SessionTitle"), RowText.GetText("SessionOtherUser"), RowText.GetText("Session_Yes"), RowText.GetText("Session_No"), pause: true);

    /// <summary>Tells that another device has taken the account over.</summary>
    public Task<bool> ShowSessionExit() =>
        Show(RowText.GetText("SessionTitle"), RowText.GetText("SessionExit"), RowText.GetText("Ingame_Confirm"), no: null, pause: true);

    public Task<bool> ShowQuestion(string title, string body, string yes, string no) => Show(title, body, yes, no, pause: true);

    /// <summary>Shows a message without pausing the game.</summary>
    public Task<bool> ShowNotice(string title, string body) => Show(title, body, RowText.GetText("Ingame_Confirm"), no: null, pause: false);

    private static void Set(Text? text, string content)
    {
        if (text != null)
            text.Content = content;
    }

    private Task<bool> Show(string title, string body, string yes, string? no, bool pause)
    {
        pending?.TrySetResult(false);   // a question that is still open is replaced by this one, and counts as answered with no
        var answer = pending = new TaskCompletionSource<bool>();
        Set(textTitle, title);
        Set(textBody, body);
        Set(textYes, yes);
        if (no != null)
            Set(textNo, no);
        buttonNo?.Entity.SetActive(no != null);
        Open();
        hold?.Dispose();
        hold = pause ? Runtime.Current.Clock.Hold() : null;
        return answer.Task;
    }

    private void Answer(bool yes)
    {
        if (pending is not { } answer)
            return;
        pending = null;
        Close();
        hold?.Dispose();
        answer.TrySetResult(yes);
    }
}
