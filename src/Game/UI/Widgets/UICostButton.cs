using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>
/// A button with a price. Shows whether the player can pay, and offers to sell what is missing. The button does not subtract the price; the code that listens
/// to it does.
/// </summary>
public sealed class UICostButton : UIObject
{
    public required Button button;
    public required UIIcon icon;
    public Entity? ads;
    public required Text costText;

    private int cost;
    private bool isDisabled;
    private bool isAd;

    public event Action? OnClick;

    public event Action? OnLowCost;

    /// <summary>Whether the button first checks that the player can pay. Otherwise listeners get every press.</summary>
    public bool CheckCost { get; set; } = true;

    public int ItemId { get; private set; }

    protected override void Init()
    {
        button.Clicked += OnButtonClick;
        Entity.Add(new ItemWatch(OnItemChanged));
    }

    public void SetUp(int itemId, int amount, bool disable)
    {
        isAd = false;
        ads?.SetActive(false);
        (ItemId, cost, isDisabled) = (itemId, amount, disable);
        var row = DataBase.Current.Tables.FindItem(itemId);
        icon.SetUp(row.Icon);
        icon.Open();
        var isShort = row.ItemType switch
        {
            ItemType.ActionPoint => ShowActionPoints(),
            _ when itemId == ItemIds.HeroCard => ShowOwned(),
            _ => ShowCost(),
        };
        button.LooksDisabled = disable || isShort;
    }

    public void Refresh() => SetUp(ItemId, cost, isDisabled);

    /// <summary>Shows an advertisement as the price.</summary>
    public void SetUpAd(string text)
    {
        isAd = true;
        ads?.SetActive(true);
        icon.Close();
        (costText.Content, costText.Color) = (text, Color.White);
        button.LooksDisabled = isDisabled;   // not grey for lack of money, because an advertisement costs none
    }

    /// <summary>For features that need a pass from the shop: players without the pass see a lock instead of a price.</summary>
    public void SetUpPass()
    {
        SetUpAd(RowText.GetText("UI_VIP"));
        button.LooksDisabled = true;
        ads?.SetActive(false);
        icon.SetUp("icon/lock");
        icon.Open();
    }

    private int Owned => DataBase.Current.GetLobby().GetInventory().GetAmount(ItemId);

    // Too few action points never disable the button, because a press tells how to get more.
    private bool ShowActionPoints()
    {
        Write(NumberFormat.FormatShort(cost), DataBase.Current.GetLobby().GetActionPointData().HasActionPoint(cost));
        return false;
    }

    private bool ShowOwned()
    {
        var isShort = Owned < cost;
        costText.Content = $"{CostColors.Mark($"{Owned}", isShort)}/{cost}";
        return isShort;
    }

    private bool ShowCost()
    {
        var canPay = Owned >= cost;
        Write(NumberFormat.FormatShort(cost), canPay);
        if (cost < 1)
        {
            costText.LabelKey = "CostFree";
            if (!isDisabled)
                costText.Color = Color.White;   // the word "free" never turns red, because the player can always pay that
        }
        return !isDisabled && !canPay;
    }

    private void Write(string text, bool canPay) =>
        (costText.Content, costText.Color) = (text, isDisabled ? CostColors.Disabled : canPay ? CostColors.CanPay : CostColors.CannotPay);

    private void OnItemChanged(int itemId)
    {
        if (itemId == ItemId && cost > 0 && !isAd)
            Refresh();
    }

    private void OnButtonClick()
    {
        var isPoints = DataBase.Current.Tables.FindItem(ItemId).ItemType == ItemType.ActionPoint;
        if (isAd || !CheckCost || isPoints)
        {
            OnClick?.Invoke();
            return;
        }
        if (Owned >= cost)
        {
            OnClick?.Invoke();
            if (!isAd)
                Refresh();
            return;
        }
        OnLowCost?.Invoke();
        CostHelp.Offer(this, ItemId, cost - Owned, OnExchangeBought);
    }

    private void OnExchangeBought() => OnClick?.Invoke();
}
