using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Store.Vip;

/// <summary>The banner that leads to the passes and to today's presents.</summary>
public sealed class UIBannerVip : UIObject
{
    public required Button button;
    public required Entity passes;
    public required Entity presents;
    public required Entity redDot;

    protected override void Init()
    {
        button.Clicked += () => this.GetUIManager().FindPopup<UIPopupVIP>()?.Open();
        Entity.Add(new SaveWatch(SetUp));
    }

    public void SetUp()
    {
        var hasPasses = this.HasStore() && DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Vip);
        passes.SetActive(hasPasses);
        presents.SetActive(!hasPasses);
        redDot.SetActive(UIStoreFreeItem.IsDue);
    }
}
