using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Store;

/// <summary>Asks before something is bought with the money of the game. Taking it is up to whoever asked.</summary>
[InLobby]
public sealed class UIPopupBuy : UIPopup
{
    public required UIItem uiItem;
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

    /// <param name="itemId">what is bought</param>
    /// <param name="amount">how much of it</param>
    /// <param name="costItemId">what it costs</param>
    /// <param name="cost">how much of that</param>
    /// <param name="ok">called when the player agrees and can pay</param>
    /// <param name="cancel">called when he does not want to</param>
    public UIPopupBuy SetUp(int itemId, int amount, int costItemId, int cost, Action? ok, Action? cancel)
    {
        (onOk, onCancel) = (ok, cancel);
        text_message.SetLocalizedText(ItemQueries.FindItem(GetFramework().GetTableStore(), itemId).Name);
        button_ok.SetUp(costItemId, cost, disable: false);
        uiItem.SetUp(itemId, 0, amount, able: true);
        Open();
        return this;
    }

    public void Refresh() => button_ok.Refresh();

    private void Answer(Action? action)
    {
        (onOk, onCancel) = (null, null);
        Close();
        action?.Invoke();
    }
}
