using Engine.UI;

namespace Game.UI.Common;

/// <summary>Says something and waits for an answer.</summary>
public sealed class UIPopupMessageBox : UIPopup
{
    public required Text text_message;
    public required Button button_ok;
    public required Button button_cancel;
    public required Button button_only_ok;

    private Action? onOk;
    private Action? onCancel;

    protected override void Init()
    {
        base.Init();
        button_ok.Clicked += () => Answer(onOk);
        button_only_ok.Clicked += () => Answer(onOk);
        button_cancel.Clicked += () => Answer(onCancel);
    }

    public UIPopupMessageBox ShowConfirmCancel(string textKey, Action? ok, Action? cancel) => Show(textKey, ok, cancel, isChoice: true);

    public UIPopupMessageBox ShowConfirm(string textKey, Action? ok) => Show(textKey, ok, null, isChoice: false);

    /// <summary>For texts that are put together: changes only what the open box says.</summary>
    public UIPopupMessageBox ShowMessage(string text)
    {
        text_message.Content = text;
        return this;
    }

    private UIPopupMessageBox Show(string textKey, Action? ok, Action? cancel, bool isChoice)
    {
        (onOk, onCancel) = (ok, cancel);
        text_message.Content = textKey.Length > 0 ? RowText.GetText(textKey) : "";
        button_ok.Entity.SetActive(isChoice);
        button_cancel.Entity.SetActive(isChoice);
        button_only_ok.Entity.SetActive(!isChoice);
        Open();
        return this;
    }

    private void Answer(Action? action)
    {
        Close();
        action?.Invoke();
        (onOk, onCancel) = (null, null);
    }
}
