using Engine.UI;
using Game.UI.Common;
using Game.UI.Store.Money;

namespace Game.UI.Store.Packages;

/// <summary>
/// A package that can be bought again each day, week or month. The purchase waits until the player has made all choices.
/// </summary>
public sealed class UIStoreRepeatPackageItem : UIObject
{
    public required Text nameText;
    public required UIIAPButton uiCostButton;
    public required Text ableCount;
    public required Button soldOut;

    private UIStoreRepeatPackageItemReward[] rewards = [];
    private string pid = "";

    protected override void Init()
    {
        rewards = [.. Entity.GetAllInChildren<UIStoreRepeatPackageItemReward>(includeInactive: true)];
        uiCostButton.Able = CanPurchase;
        uiCostButton.OnClick += SetUp;
        soldOut.Clicked += () => this.GetUIManager().ShowToast(RowText.GetText("SoldOut"));
    }

    public void SetUp(string productId)
    {
        pid = productId;
        SetUp();
    }

    public void SetUp()
    {
        var data = DataBase.Current;
        var row = data.Tables.FindStoreRepeatPackageItemByPid(pid);
        var left = row.LimitCount - data.GetStore().GetStoreIAP().FindItem(pid).GetPeriodBuyCount();
        nameText.SetLocalizedText(row.Name);
        uiCostButton.SetUp(pid);
        ableCount.Content = $"{left}/{row.LimitCount}";
        soldOut.Entity.SetActive(left <= 0);
        for (var i = 0; i < rewards.Length; i++)
            rewards[i].SetUp(row, i + 1);
    }

    // False if the player still has to choose something. Opens the first missing choice.
    private bool CanPurchase()
    {
        if (Array.Find(rewards, reward => reward.IsChoiceMissing) is not { } open)
            return true;
        open.OpenSelect();
        return false;
    }
}
