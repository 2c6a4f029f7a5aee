using Game.UI.Store.Vip;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry for passes and the gifts that they bring today.</summary>
public sealed class UISideMenuVIP : UISideMenuEntry<UIPopupVIP>
{
    public required Entity passes;
    public required Entity presents;
    public required Entity redDot;

    public override bool IsCalling => redDot.ActiveSelf;

    protected override OperationRankUnlock Unlock => OperationRankUnlock.Vip;

    public override void SetUp()
    {
        base.SetUp();
        passes.SetActive(this.HasStore());
        presents.SetActive(!this.HasStore());
        redDot.SetActive(UIStoreFreeItem.IsDue);
    }

    protected override void OnClick()
    {
        redDot.SetActive(false);
        base.OnClick();
    }
}
