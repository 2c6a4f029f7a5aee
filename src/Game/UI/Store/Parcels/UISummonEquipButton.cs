using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Store.Money;
using Game.UI.Widgets;

namespace Game.UI.Store.Parcels;

/// <summary>
/// Unpacks parcels of one kind. They go in a cycle, whose last one holds an extra piece; the experience of their summon is the
/// number of those unpacked since.
/// </summary>
public sealed class UISummonEquipButton : UIObject
{
    public int summonId = SummonIds.Parcels;
    public required Button button;
    public required UIIcon icon;
    public required Text costText;
    public required Text expText;
    public required Entity redDot;
    public required UISummonEquipAdsButton adsButton;

    private static DataBase Data => DataBase.Current;

    private static InventoryDataWrapper Inventory => Data.GetLobby().GetInventory();

    private int Level => Data.GetLobby().GetSummon(summonId).GetExp() + 1;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () => Reward(isFree: false);
        adsButton.OnClick += WatchAd;
        Entity.Add(new ItemWatch(OnItemChanged));
    }

    public void SetUp()
    {
        RefreshCost();
        RefreshExp();
    }

    public void RefreshCost()
    {
        var row = SummonLevelQueries.FindSummonLevel(Data.Tables, summonId, Level);
        var (held, gems) = (Inventory.GetAmount(row.CostItemId), GetGemCost(row));
        var isForGems = held < row.Cost && gems > 0;
        icon.SetUp(ItemQueries.FindItem(Data.Tables, isForGems ? ItemIds.Cash : row.CostItemId).Icon);
        if (isForGems)
            costText.Content = Mark(NumberFormat.FormatShort(gems), Inventory.GetAmount(ItemIds.Cash) < gems);
        else
            costText.Content = $"{Mark(NumberFormat.FormatShort(held), held < row.Cost)}/{row.Cost}";
        redDot.SetActive(held >= row.Cost && summonId != SummonIds.Guns);
        adsButton.Entity.SetActive(summonId == SummonIds.Parcels && held == 0);
        if (adsButton.Entity.ActiveSelf)
            adsButton.SetUp();
    }

    public void RefreshExp()
    {
        var left = SummonQueries.GetMaxLevel(Data.Tables, summonId) - Level + 1;
        expText.Content = RowText.GetText("SummonExp_Countdown").Replace("{Value}", $"{left}", StringComparison.Ordinal);
    }

    public bool IsAdReady() => adsButton.Entity.ActiveSelf && adsButton.IsReady;

    /// <summary>Unpacks one.</summary>
    public void Reward(bool isFree)
    {
        var level = Level;
        var row = SummonQueries.PickSummon(Data.Tables, summonId, level);
        if (this.GetPlayMode() is not { } mode || !row.IsValid() || (!isFree && !TryPay(SummonLevelQueries.FindSummonLevel(Data.Tables, summonId, level))))
            return;
        var result = SummonQueries.Summon(Data.Tables, summonId, level, row.SummonMin, row.SummonMax, 1);
        foreach (var drop in result.Drops)
        {
            mode.Give(drop.Id, drop.Amount, Detail);
            Summoning.Count(drop.Id, drop.Amount);
        }
        result.Completed = true;
        var summon = Data.GetLobby().GetSummon(summonId);
        if (level < SummonQueries.GetMaxLevel(Data.Tables, summonId))
            summon.AddExp(1);
        else
            summon.ResetExp();
        SetUp();
        UISummonEquipRewardBase? unpacked = summonId == SummonIds.Parcels
            ? this.GetUIManager()?.FindObject<UISummonEquipReward>()
            : this.GetUIManager()?.FindObject<UISummonEquipAReward>();
        unpacked?.SetUp(result.Drops);
        TrackingEvents.LogNumberedStep(this.GetTracking(), isFree ? "equip:summon" : "equip:free");
    }

    private void OnItemChanged(int itemId)
    {
        if (Entity.ActiveInHierarchy && ItemQueries.FindItem(Data.Tables, itemId).ItemType == ItemType.Currency)
            RefreshCost();
    }

    private string Detail => $"Summon_{summonId}";

    private static string Mark(string text, bool isShort) => isShort ? $"<color=red>{text}</color>" : text;

    private static int GetGemCost(in RowSummonLevel row) => (int)(row.Cost * StoreCashItemQueries.GetUnitCashPrice(Data.Tables, row.CostItemId));

    private bool TryPay(in RowSummonLevel row)
    {
        var (item, amount) = (row.CostItemId, row.Cost);
        if (Inventory.GetAmount(item) < amount)
            (item, amount) = (ItemIds.Cash, GetGemCost(row));
        if (amount < 1 || Inventory.GetAmount(item) < amount || this.GetMode<LobbyMode>() is not { } lobby)
        {
            TooPoor.Tell(this);
            this.GetUIManager()?.FindPopup<UIPopupCashIAP>()?.Open();
            return false;
        }
        lobby.Spend(item, amount, Detail);
        return true;
    }

    private void WatchAd() => this.GetAdService()?.ShowRewarded(AdPlacement.SummonEquip, isWatched =>
    {
        if (!isWatched || !adsButton.IsReady)
            return;
        Data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonEquip).SetToTomorrow();   // before the button is drawn anew
        Reward(isFree: true);
    });
}
