using Engine.UI;
using Game.UI.Store.Vip;

namespace Game.UI.Lobby.Side;

/// <summary>Opens the passes and today's presents.</summary>
public sealed class UISideMenuVIP : UIObject, ISideMenuButton
{
    public required Button button;
    public required Entity redDot;

    public bool IsCalling => redDot.ActiveSelf;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () =>
        {
            redDot.SetActive(false);
            this.GetUIManager()?.FindPopup<UIPopupVIP>()?.Open();
        };
    }

    public void SetUp()
    {
        var data = DataBase.Current;
        var present = data.GetStore().GetStoreFreeItem().GetFreeItem(UIStoreFreeItem.Daily);
        present.Renew();
        Entity.SetActive(data.GetOperationRank().IsUnlocked(OperationRankUnlock.Vip));
        var next = FreeItemQueries.FindFreeItem(data.Tables, UIStoreFreeItem.Daily, present.GetStep() + 1);
        redDot.SetActive(next.IsValid() && !next.IsAd);
    }
}
