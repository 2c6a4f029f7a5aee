using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Store;

/// <summary>Offers a game without advertisements, to whoever still has them.</summary>
public sealed class UIBannerNoAd : UIObject
{
    public required Button button;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () =>
        {
            this.GetUIManager()?.FindPopup<UIPopupAdConfirm>()?.Close();
            NotOpenYet.Tell(this);
        };
    }

    public void SetUp() => Entity.SetActive(this.GetAdService()?.IsAdFree() == false);
}
