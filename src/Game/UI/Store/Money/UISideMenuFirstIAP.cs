using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Store.Money;

/// <summary>An entry of the side menu that shows the gift for the first purchase, until there has been one.</summary>
public sealed class UISideMenuFirstIAP : UIObject, ISideMenuButton
{
    public required Button button;

    protected override void Init()
    {
        button.Clicked += () =>
        {
            DataBase.Current.GetTutorial().Complete(Lesson.FirstPurchaseSeen);
            this.GetUIManager().FindPopup<UIPopupFirstIAP>()?.Open();
        };
    }

    public void SetUp() => Entity.SetActive(this.HasStore() && DataBase.Current.GetStore().GetStoreIAP().HasNoPurchase());
}
