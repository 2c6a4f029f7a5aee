using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Store.Money;

/// <summary>The plus button beside the player's gems, which leads to the shop where more can be bought.</summary>
public sealed class UIButtonCashIAP : UIObject
{
    public required Button button;

    protected override void Init()
    {
        button.Clicked += () => this.GetUIManager().FindPopup<UIPopupCashIAP>()?.Open();
        Entity.Add(new ClockWatch(FollowStore));
        FollowStore();
    }

    private void FollowStore() => button.Entity.SetActive(this.HasStore());
}
