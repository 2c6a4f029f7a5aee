using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Widgets;

/// <summary>A button with two prices, which the player pays together. The code that listens to it subtracts both.</summary>
public sealed class UICostButton2 : UIObject
{
    public required Button button;
    public required UIIcon icon1;
    public required Text costText1;
    public required UIIcon icon2;
    public required Text costText2;

    private (int ItemId, int Cost) first;
    private (int ItemId, int Cost) second;

    public event Action? OnClick;

    protected override void Init()
    {
        button.Clicked += OnButtonClick;
        Entity.Add(new ItemWatch(OnItemChanged));
    }

    public void SetUp(int itemId1, int cost1, int itemId2, int cost2)
    {
        (first, second) = ((itemId1, cost1), (itemId2, cost2));
        ShowCost(icon1, costText1, first);
        ShowCost(icon2, costText2, second);
        button.ShowAsMain(HasCost(first) && HasCost(second));
        button.LooksDisabled = !HasCost(first) && !HasCost(second);
    }

    private static bool HasCost((int ItemId, int Cost) part) => Missing(part) == 0;

    private static int Missing((int ItemId, int Cost) part) =>
        Math.Max(0, part.Cost - DataBase.Current.GetLobby().GetInventory().GetAmount(part.ItemId));

    private static void ShowCost(UIIcon icon, Text text, (int ItemId, int Cost) part)
    {
        icon.SetUp(DataBase.Current.Tables.FindItem(part.ItemId).Icon);
        text.Content = NumberFormat.FormatShort(part.Cost);
        text.Color = HasCost(part) ? CostColors.CanPay : CostColors.CannotPay;
    }

    private void OnItemChanged(int itemId)
    {
        if (itemId == first.ItemId || itemId == second.ItemId)
            SetUp(first.ItemId, first.Cost, second.ItemId, second.Cost);
    }

    private void OnButtonClick()
    {
        var lacking = HasCost(first) ? second : first;
        if (HasCost(lacking))
            OnClick?.Invoke();
        else
            CostHelp.Offer(this, lacking.ItemId, Missing(lacking), OnButtonClick);   // after the purchase the press is repeated, because the other price may be missing too
    }
}
