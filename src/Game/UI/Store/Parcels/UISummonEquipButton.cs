using Engine.UI;
using Game.Play;
using Game.Services.Ads;
using Game.UI.Widgets;

namespace Game.UI.Store.Parcels;

/// <summary>The button that opens parcels of one kind. Also shows how many parcels are left until one contains an extra piece of armour.</summary>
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

    /// <summary>Whether the player has a parcel of this kind.</summary>
    public bool CanOpen => redDot.ActiveSelf;

    private int Level => Data.GetLobby().GetSummon(summonId).GetExp() + 1;

    protected override void Init()
    {
        button.Clicked += () => Reward(isFree: false);
        adsButton.OnClick += WatchAd;
        Entity.Add(new SaveWatch(SetUp));
    }

    public void SetUp()
    {
        ShowCost();
        ShowCountdown();
    }

    private void ShowCost()
    {
        var row = Data.Tables.FindSummonLevel(summonId, Level);
        var (held, gems) = (Inventory.GetAmount(row.CostItemId), StoreCashItemQueries.GetGemPrice(Data.Tables, row.CostItemId, row.Cost));
        var isForGems = held < row.Cost && gems > 0;
        icon.SetUp(Data.Tables.FindItem(isForGems ? ItemIds.Cash : row.CostItemId).Icon);
        var isShort = isForGems ? Inventory.GetAmount(ItemIds.Cash) < gems : held < row.Cost;
        costText.Content = isForGems
            ? CostColors.Mark(NumberFormat.FormatShort(gems), isShort)
            : $"{CostColors.Mark(NumberFormat.FormatShort(held), isShort)}/{row.Cost}";
        button.LooksDisabled = isShort;
        redDot.SetActive(held >= row.Cost && summonId != SummonIds.Guns);
        adsButton.Entity.SetActive(summonId == SummonIds.Parcels && held == 0);
        if (adsButton.Entity.ActiveSelf)
            adsButton.SetUp();
    }

    private void ShowCountdown()
    {
        var left = SummonQueries.GetMaxLevel(Data.Tables, summonId) - Level + 1;
        expText.Content = RowText.GetText("SummonExp_Countdown", $"{left}");
    }

    public bool IsAdReady() => adsButton.Entity.ActiveSelf && adsButton.IsReady;

    /// <summary>Opens a parcel.</summary>
    public void Reward(bool isFree)
    {
        if (this.GetMode<LobbyMode>()?.Unpack(summonId, isFree) is not { } drops)
            return;
        Data.GetTutorial().Complete(Lesson.Parcels);
        SetUp();
        UISummonEquipRewardBase? unpacked = summonId == SummonIds.Parcels
            ? this.GetUIManager().FindObject<UISummonEquipReward>()
            : this.GetUIManager().FindObject<UISummonEquipAReward>();
        var cost = Data.Tables.FindSummonLevel(summonId, Level);
        unpacked?.SetUp(drops, Inventory.GetAmount(cost.CostItemId) / Math.Max(1, cost.Cost), () => Reward(isFree: false));
        TrackingEvents.LogNumberedStep(this.GetTracking(), isFree ? "equip:summon" : "equip:free");   // the names are given, though they seem to be swapped
    }

    private void WatchAd()
    {
        var tomorrow = Data.Now.Date.AddDays(1);   // read before the advertisement, which may run over midnight: the new day has a free parcel of its own
        this.GetAdService()?.ShowRewarded(AdPlacement.SummonEquip, isWatched =>
        {
            if (!isWatched || !adsButton.IsReady)
                return;
            Data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonEquip).SetAt(tomorrow);   // first, because opening the parcel updates this button, which must not be free any more
            Reward(isFree: true);
        });
    }
}
