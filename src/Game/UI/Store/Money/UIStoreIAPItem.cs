/*
 * Fills a gem card from the table row and the purchase entry found under one pid, and runs the
 * same SetUp again on the price button's OnClick, so that the card follows the save.
 */
using System.Globalization;
using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Store.Money;

/// <summary>A pack of gems for real money, with extra gems for its first purchase.</summary>
public sealed class UIStoreIAPItem : UIObject
{
    public string pid = "com.ambergate.kova.cash1";
    public required Text nameText;
    public required Text amountText;
    public required Text firstBonusAmountText;
    public required UIIAPButton uiCostButton;
    public required UISale uiSale;
    public Entity? goBonus;

    protected override void Init() => uiCostButton.OnClick += SetUp;

    public void SetUp()
    {
        var row = DataBase.Current.Tables.FindStoreIAPItemByPid(pid);
        nameText.SetLocalizedText(row.Name);
        amountText.Content = row.Amount.ToString(CultureInfo.InvariantCulture);
        // The bonus mark is optional and shows only until the first purchase of this pid.
        goBonus?.SetActive(DataBase.Current.GetStore().GetStoreIAP().FindItem(pid).IsNeverBought());
        firstBonusAmountText.Content = $"+{row.FirstBonusAmount}";
        uiCostButton.SetUp(pid);
        uiSale.SetUp(row.Sale);
    }
}
