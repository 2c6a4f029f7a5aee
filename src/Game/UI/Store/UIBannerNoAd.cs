using Engine.UI;
using Game.UI.Store.Vip;

namespace Game.UI.Store;

/// <summary>Offers a game without advertisements to players who still have them.</summary>
public sealed class UIBannerNoAd : UIObject
{
    public required Button button;

    protected override void Init()
    {
        button.Clicked += () =>
        {
            this.GetUIManager().FindPopup<UIPopupAdConfirm>()?.Close();
            this.GetUIManager().FindPopup<UIPopupVIP>()?.Open();
        };
    }

    /// <param name="isAd">whether the player would have to watch an advertisement here</param>
    public void SetUp(bool isAd = true) => Entity.SetActive(isAd && this.HasStore() && this.GetAdService()?.IsAdFree() == false);
}
