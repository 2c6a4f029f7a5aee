using Engine.UI;
using Game.UI.Common;
using Game.UI.Store.Money;

namespace Game.UI.Store.Vip;

/// <summary>Sells a pass or, once it is bought, shows its progress.</summary>
public sealed class UIStoreVIPItem : UIObject
{
    public string pid = "com.ambergate.kova.vip1";
    public required Text nameText;
    public required Text powerText;   // the combat rate that the pass adds
    public required UIIAPButton uiCostButton;
    public required UISale uiSale;
    public required UIStoreVIPProgress vipProgress;

    /// <summary>Raised after each press on the price.</summary>
    public event Action? OnClick;

    public string Pid => pid;

    protected override void Init()
    {
        uiCostButton.OnClick += SetUp;
        uiCostButton.OnClick += () => OnClick?.Invoke();
    }

    /// <summary>Shows the pass, or closes if the player cannot buy it.</summary>
    public void SetUp()
    {
        var row = DataBase.Current.Tables.FindStoreVIPItemByPid(pid);
        Entity.SetActive(IsOffered(row));
        nameText.SetLocalizedText(row.Name);
        powerText.Content = $"+{row.CombatRate}";
        uiCostButton.SetUp(pid);
        uiSale.SetUp(row.ValuePercent);
        vipProgress.SetUp(pid);
        uiCostButton.Entity.SetActive(!vipProgress.Entity.ActiveSelf);
    }

    private static bool IsOffered(in RowStoreVIPItem row)
    {
        var data = DataBase.Current;
        if (!row.IsValid()
            || (data.Tables.FindStoreProductByPid(row.Pid).Legarcy && !data.GetStore().GetStoreVIP().FindItem(row.Pid).IsValid()))
            return false;
        return row.Unlock switch
        {
            VipCondition.Dungeon => data.GetRecord().GetRecord(RecordType.TopDungeon, 0) >= row.Condition,
            VipCondition.SubDungeon => data.GetOperationRank().IsSubDungeonUnlocked(row.Condition),
            VipCondition.VIP => data.GetOperationRank().IsUnlocked(OperationRankUnlock.Vip),
            _ => true,
        };
    }
}
