using Engine.UI;
using Game.UI.Items;
using Game.UI.Common;
using Game.UI.Store.Money;

namespace Game.UI.Store.Vip;

/// <summary>Sells the permanent removal of advertisements.</summary>
public sealed class UIStoreAdFree : UIObject
{
    public string pid = "com.ambergate.kova.adfree";
    public required Text nameText;
    public required UIIAPButton uiCostButton;
    public required UIItem reward;
    public required Entity completedBuy;

    protected override void Init() => uiCostButton.OnClick += SetUp;

    public void SetUp()
    {
        Open();
        var isAdFree = DataBase.Current.GetStore().GetStoreVIP().IsAdFree();
        var row = DataBase.Current.Tables.FindStoreAdFreeByPid(pid);
        nameText.SetLocalizedText(row.Name);
        uiCostButton.SetUp(pid);
        uiCostButton.Entity.SetActive(!isAdFree);
        completedBuy.SetActive(isAdFree);
        reward.SetUp(row.ItemId, row.Amount);
    }
}
