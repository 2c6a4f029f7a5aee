using Engine.UI;

namespace Game.UI.Common;

/// <summary>Says something and waits for OK, or asks and waits for OK or Cancel.</summary>
[InLobby, InRun]
public sealed class UIPopupMessageBox : UIPopup
{
    public required Text text_message;
    public required Button button_ok;
    public required Button button_cancel;
    public required Button button_only_ok;

    private const string Main = "ui/button-gold";   // the button that Enter presses unless the player chooses
    private const string Other = "ui/button-teal";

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

    /// <summary>Asks a question. The key names its text.</summary>
    public UIPopupMessageBox ShowConfirmCancel(string key, Action? onOk, Action? onCancel) => Show(key, onOk, onCancel, hasChoice: true);

    /// <summary>Makes Cancel the button that Enter presses, for questions about things that cannot be undone.</summary>
    public UIPopupMessageBox SuggestCancel()
    {
        Suggest(button_cancel, button_ok);
        return this;
    }

    /// <summary>Tells something. The key names its text.</summary>
    public UIPopupMessageBox ShowConfirm(string key, Action? onOk) => Show(key, onOk, null, hasChoice: false);

    /// <summary>Replaces the text of the open box by a finished one.</summary>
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
        Open();
        return this;
    }

    private static void Suggest(Button suggested, Button other)
    {
        suggested.Entity.Get<Image>()!.SetSprite(Main);
        other.Entity.Get<Image>()!.SetSprite(Other);
    }

    private void OnOk() => Answer(okAction);

    private void OnCancel() => Answer(cancelAction);

    // Frees the box before the action runs, as the action may ask the next question.
    private void Answer(Action? action)
    {
        (okAction, cancelAction) = (null, null);
        Close();
        action?.Invoke();
    }
}
