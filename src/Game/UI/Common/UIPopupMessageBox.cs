using Engine.UI;

namespace Game.UI.Common;

/// <summary>A message box: tells something and waits for OK, or asks something and waits for OK or Cancel.</summary>
[InLobby, InRun]
public sealed class UIPopupMessageBox : UIPopup
{
    public required Text text_message;
    public required Button button_ok;
    public required Button button_cancel;
    public required Button button_only_ok;

    private Action? okAction;
    private Action? cancelAction;

    protected override void Init()
    {
        base.Init();
        text_message.Wraps = true;
        button_ok.Clicked += OnOk;
        button_only_ok.Clicked += OnOk;
        button_cancel.Clicked += OnCancel;
    }

    /// <summary>Asks a question with the buttons OK and Cancel. The key names the question's text.</summary>
    public UIPopupMessageBox ShowConfirmCancel(string key, Action? onOk, Action? onCancel) => Show(key, onOk, onCancel, hasChoice: true);

    /// <summary>Makes Cancel the main button, for questions about things that cannot be undone.</summary>
    public UIPopupMessageBox SuggestCancel()
    {
        Suggest(button_cancel, button_ok);
        return WithPrice();
    }

    /// <summary>Lets keys and game pad begin at Cancel, for questions whose OK costs something.</summary>
    public UIPopupMessageBox WithPrice()
    {
        button_ok.IsCostly = true;
        return this;
    }

    /// <summary>Tells the player something and waits for OK. The key names the text.</summary>
    public UIPopupMessageBox ShowConfirm(string key, Action? onOk) => Show(key, onOk, null, hasChoice: false);

    /// <summary>Replaces the text of the open box by this text, which is not a key.</summary>
    public UIPopupMessageBox ShowMessage(string text)
    {
        text_message.Content = text;
        return this;
    }

    private UIPopupMessageBox Show(string key, Action? onOk, Action? onCancel, bool hasChoice)
    {
        (okAction, cancelAction) = (onOk, onCancel);
        if (key.Length > 0)
            text_message.SetLocalizedText(key);
        button_ok.Entity.SetActive(hasChoice);
        button_cancel.Entity.SetActive(hasChoice);
        button_only_ok.Entity.SetActive(!hasChoice);
        Suggest(button_ok, button_cancel);
        button_ok.IsCostly = false;
        Open();
        return this;
    }

    private static void Suggest(Button suggested, Button other)
    {
        suggested.ShowAsMain(true);   // Enter presses it, unless the player selects the other one
        other.ShowAsMain(false);
    }

    private void OnOk() => Answer(okAction);

    private void OnCancel() => Answer(cancelAction);

    // Closes the box before the action runs, as the action may use the same box for the next question.
    private void Answer(Action? action)
    {
        (okAction, cancelAction) = (null, null);
        Close();
        action?.Invoke();
    }
}
