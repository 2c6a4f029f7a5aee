using Engine.UI;

namespace Game.UI.Store.Gems;

/// <summary>The plus button beside an amount, which leads to the shop where more can be bought for gems.</summary>
public sealed class UIButtonCashStore : UIObject
{
    public int itemId = ItemIds.Scrap;
    public required Button button;

    protected override void Init()
    {
        button.Clicked += () =>
        {
            if (this.GetUIManager().FindPopup<UIPopupCashStore>() is not { } shop)
                return;
            shop.Open();
            shop.SetUp(itemId);
        };
    }
}
