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

    private const string Main = "ui/button-gold";   // what Enter presses unless the player chooses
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

    /// <summary>Asks with the text of a key.</summary>
    public UIPopupMessageBox ShowConfirmCancel(string key, Action? onOk, Action? onCancel) => Show(key, onOk, onCancel, hasChoice: true);

    /// <summary>For what cannot be undone: whoever hurries through the question says no.</summary>
    public UIPopupMessageBox SuggestCancel()
    {
        Suggest(button_cancel, button_ok);
        return this;
    }

    /// <summary>Tells the text of a key.</summary>
    public UIPopupMessageBox ShowConfirm(string key, Action? onOk) => Show(key, onOk, null, hasChoice: false);

    /// <summary>Puts a finished text in the place of the one that is shown.</summary>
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

    // The box is free again before the action runs, which may well ask the next question.
    private void Answer(Action? action)
    {
        (okAction, cancelAction) = (null, null);
        Close();
        action?.Invoke();
    }
}
