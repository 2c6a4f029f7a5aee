using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Store;

/// <summary>Asks before gems are spent. Taking them is up to whoever asked.</summary>
[InLobby]
public sealed class UIPopupCost : UIPopup, IShowsPurchases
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
        button_ok.OnClick = () => Answer(onOk);
        button_cancel.Clicked += () => Answer(onCancel);
        button_bg.Clicked += () => Answer(onCancel);
    }

    /// <param name="messageKey">text key of the question</param>
    /// <param name="cost">in gems</param>
    /// <param name="ok">called when the player agrees and can pay</param>
    /// <param name="cancel">called when he does not want to</param>
    public UIPopupCost SetUp(string messageKey, int cost, Action? ok, Action? cancel)
    {
        (onOk, onCancel) = (ok, cancel);
        text_message.SetLocalizedText(messageKey);
        button_ok.SetUp(ItemIds.Cash, cost, disable: false);
        Open();
        return this;
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            button_ok.Refresh();
    }

    private void Answer(Action? action)
    {
        action?.Invoke();
        Close();
        (onOk, onCancel) = (null, null);
    }
}
