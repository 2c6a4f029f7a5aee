using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Store;

/// <summary>Asks before the player pays with a currency of the game. The popup only asks; its caller subtracts the price.</summary>
public abstract class UIPopupPayment : UIPopup
{
    public required Text text_message;
    public required UICostButton button_ok;
    public required Button button_cancel;
    public required Button button_bg;

    private Action? onOk;
    private Action? onCancel;

    protected override void Init()
    {
        base.Init();
        button_ok.OnClick += () => Answer(onOk);
        button_cancel.Clicked += () => Answer(onCancel);
        button_bg.Clicked += () => Answer(onCancel);
    }

    protected void Ask(string messageKey, int costItemId, int cost, Action? ok, Action? cancel)
    {
        (onOk, onCancel) = (ok, cancel);
        text_message.SetLocalizedText(messageKey);
        button_ok.SetUp(costItemId, cost, disable: false);
        Open();
    }

    private void Answer(Action? action)
    {
        (onOk, onCancel) = (null, null);
        Close();
        action?.Invoke();
    }
}
