using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>
/// A button that costs something. It shows whether the player can pay and helps out who cannot; taking the cost is up to
/// whoever listens.
/// </summary>
public sealed class UICostButton : UIObject
{
    public required Button button;
    public required UIIcon icon;
    public Entity? ads;
    public required Text costText;
    public Entity? disableBg;

    private int cost;
    private bool isDisabled;
    private bool isAd;

    public event Action? OnClick;

    public event Action? OnLowCost;

    /// <summary>Whether a press looks at what the player has.</summary>
    public bool CheckCost { get; set; } = true;

    public int ItemId { get; private set; }

    protected override void Init()
    {
        button.Clicked += OnButtonClick;
        disableBg?.Get<Image>()?.TakesTouches = false;   // who cannot pay is told so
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
        disableBg?.SetActive(disable || isShort);
    }

    public void Refresh() => SetUp(ItemId, cost, isDisabled);

    /// <summary>An advertisement instead of the cost.</summary>
    public void SetUpAd(string text)
    {
        isAd = true;
        ads?.SetActive(true);
        icon.Close();
        (costText.Content, costText.Color) = (text, Color.White);
        disableBg?.SetActive(isDisabled);   // nobody needs what it would cost
    }

    /// <summary>For what only a pass of the shop opens: whoever has none sees no price that he could pay.</summary>
    public void SetUpPass()
    {
        SetUpAd(RowText.GetText("UI_VIP"));
        ads?.SetActive(false);
        icon.SetUp("icon/lock");
        icon.Open();
    }

    private int Owned => DataBase.Current.GetLobby().GetInventory().GetAmount(ItemId);

    // Too few points never dim the button: who presses it is told how to get more.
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
                costText.Color = Color.White;   // no price, but what the button says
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
