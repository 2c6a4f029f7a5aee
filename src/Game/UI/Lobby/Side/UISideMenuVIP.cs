using Game.UI.Store.Vip;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry for passes and the gifts that they bring today.</summary>
public sealed class UISideMenuVIP : UISideMenuEntry<UIPopupVIP>
{
    public required Entity redDot;

    public override bool IsCalling => redDot.ActiveSelf;

    protected override OperationRankUnlock Unlock => OperationRankUnlock.Vip;

    public override void SetUp()
    {
        base.SetUp();
        var data = DataBase.Current;
        var present = data.GetStore().GetStoreFreeItem().GetFreeItem(UIStoreFreeItem.Daily);
        present.Renew();
        var next = data.Tables.FindFreeItem(UIStoreFreeItem.Daily, present.GetStep() + 1);
        redDot.SetActive(next.IsValid() && !next.IsAd);
    }

    protected override void OnClick()
    {
        redDot.SetActive(false);
        base.OnClick();
    }
}
