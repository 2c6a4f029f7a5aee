using Engine.UI;
using Game.Play;
using Game.Play.Purchases;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Store;

/// <summary>Helps a player who has too few of an item to pay a price: sells him the missing amount for gems.</summary>
[InLobby]
public sealed class UIPopupCashExchange : UIPopup, IShowsPurchases, IHelpsOut
{
    public required UIItem buyItem;
    public required Text costText;
    public required Button buyButton;

    private int itemId;
    private int amount;
    private Action? onBuy;

    private static DataBase Data => DataBase.Current;

    private static int Gems => Data.GetLobby().GetInventory().GetAmount(ItemIds.Cash);

    private int Cost => StoreCashItemQueries.GetGemPrice(Data.Tables, itemId, amount);

    protected override void Init()
    {
        base.Init();
        buyButton.Clicked += Buy;
    }

    public bool TryHelp(int lackingItem, int lackingAmount, Action bought)
    {
        if (lackingItem is not (ItemIds.Scrap or ItemIds.Plans))
            return false;
        Open();
        SetUp(lackingItem, lackingAmount, bought);
        return true;
    }

    /// <param name="lackingItem">the item of which the player has too little</param>
    /// <param name="lackingAmount">how much is missing</param>
    /// <param name="bought">called when the player has bought it</param>
    public void SetUp(int lackingItem, int lackingAmount, Action? bought)
    {
        (itemId, amount, onBuy) = (lackingItem, lackingAmount, bought);
        buyItem.SetUp(itemId, amount);
        buyButton.LooksDisabled = Gems < Cost;
        costText.Content = CostColors.Mark($"{Cost}", Gems < Cost);
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            SetUp(itemId, amount, onBuy);
    }

    private void Buy()
    {
        if (this.GetMode<LobbyMode>() is not { } lobby)
            return;
        if (!lobby.BuyMissing(itemId, amount))
        {
            lobby.OfferGems();
            return;
        }
        Close();
        Once.Call(ref onBuy);
    }
}
