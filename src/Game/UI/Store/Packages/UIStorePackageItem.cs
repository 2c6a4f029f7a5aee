/*
 * Shows a package's contents, price, remaining count and time, and opens or closes itself by
 * whether its purchase entry is available. SetUp fills the whole card and ends in FollowTime,
 * which the ClockWatch also runs to update the time and to raise Ended once the offer is over.
 * CanPurchase, handed to the price button, sends the player to a missing choice, and OnClickBuy
 * redraws the card before it tells the listeners.
 */
using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Store.Money;
using Game.UI.Widgets;

namespace Game.UI.Store.Packages;

/// <summary>A package that is sold once, or for some time. Closes itself while the player cannot buy it.</summary>
public sealed class UIStorePackageItem : UIObject
{
    public string pid = "com.ambergate.kova.package1";
    public required Text nameText;
    public required UIIAPButton uiCostButton;
    public required UISale uiSale;
    public required Entity clock;
    public required Text remainTime;
    public required Entity limit;
    public required Text ableCount;

    private UIItem[] items = [];
    private UIStorePackageSelectableItemReward? choice;
    private RunningTime timeLeft;

    /// <summary>Raised after each press on the price, except when the player has to choose something first.</summary>
    public event Action? OnClick;

    /// <summary>Raised when the offer ends while the package is shown.</summary>
    public event Action? Ended;

    public string Pid => pid;

    private static DataBase Data => DataBase.Current;

    private StoreIAPItemDataWrapper Purchase => Data.GetStore().GetStoreIAP().FindItem(pid);

    protected override void Init()
    {
        choice = Entity.GetInChildren<UIStorePackageSelectableItemReward>(includeInactive: true);
        // Leaves out the view that the choice fills itself, or ShowContent would put a fixed drop
        // into it. Without a choice all views stay.
        items = [.. Entity.GetAllInChildren<UIItem>(includeInactive: true).Where(item => item != choice?.item)];
        uiCostButton.Able = CanPurchase;
        uiCostButton.OnClick += OnClickBuy;
        Entity.Add(new ClockWatch(FollowTime));
    }

    public void SetUp()
    {
        if (!Purchase.IsAvailable())
        {
            Close();
            return;
        }
        Open();
        var row = Data.Tables.FindStorePackageItemByPid(pid);
        nameText.SetLocalizedText(row.Name);
        uiCostButton.SetUp(pid);
        uiSale.SetUp(row.ValuePercent);
        limit.SetActive(row.LimitCount > 0);
        // A limit of 3 with 1 bought in this period gives 2/3.
        ableCount.Content = $"{row.LimitCount - Purchase.GetPeriodBuyCount()}/{row.LimitCount}";
        choice?.SetUp(row);
        ShowContent(ItemDropQueries.RollDrops(Data.Tables, row.Drop).ToList());
        FollowTime();
    }

    private void FollowTime()
    {
        if (!Purchase.IsAvailable())
        {
            // Unlike SetUp, this also raises Ended, so that the popup or section around the card
            // can refresh or close.
            Close();
            Ended?.Invoke();
            return;
        }
        var seconds = Purchase.GetSecondsLeft();
        clock.SetActive(seconds > 0);
        if (seconds > 0)
            timeLeft.Show(remainTime, seconds);
    }

    private void ShowContent(List<Drop> drops)
    {
        if (drops.Count > items.Length)
            Log.Warning($"{pid} holds {drops.Count} things, and its card has room for {items.Length}");
        // With 3 drops and 4 views the fourth view is hidden; with 5 drops the fifth is not shown.
        for (var i = 0; i < items.Length; i++)
        {
            items[i].Entity.SetActive(i < drops.Count);
            if (i < drops.Count)
                items[i].SetUp(drops[i].Id, drops[i].Amount);
        }
    }

    private void OnClickBuy()
    {
        SetUp();
        // Listeners come after SetUp, since they may close the popup or rebuild the layout around
        // the cards that are still open.
        if (choice is not { IsChoiceMissing: true })
            OnClick?.Invoke();
    }

    private bool CanPurchase()
    {
        if (choice is not { IsChoiceMissing: true })
            return true;
        choice.OpenSelect();
        return false;
    }
}
