using System.Globalization;
using Game.Sound;

namespace Game.Play;

/// <summary>Sells the offers of the shop that are paid with gems or other items.</summary>
public static class Sales
{
    private static DataBase Data => DataBase.Current;

    /// <summary>Buys an offer of the shop for gems. Returns false when the player has too few.</summary>
    public static bool BuyCashStoreItem(this LobbyMode mode, int id)
    {
        var row = Data.Tables.FindStoreCashItem(id);
        var price = row.GetDiscountedCost();
        if (!row.IsValid() || Data.GetLobby().GetInventory().GetAmount(ItemIds.Cash) < price)
            return TooPoor.Tell(mode);
        mode.Spend(ItemIds.Cash, price, "StoreCash");
        mode.Give(row.ItemId, row.Amount, "StoreCash");
        mode.GetTracking()?.LogStep(string.Create(CultureInfo.InvariantCulture, $"1:store:cash:{row.ItemId}:{row.Amount}"));
        Ring(mode);
        return true;
    }

    /// <summary>Buys the missing amount of an item for gems. Returns false when the player has too few.</summary>
    public static bool BuyMissing(this LobbyMode mode, int itemId, int amount)
    {
        if (!StoreCashItemQueries.CanPayInGems(Data.Tables, itemId, amount))
            return TooPoor.Tell(mode);
        mode.Spend(ItemIds.Cash, StoreCashItemQueries.GetGemPrice(Data.Tables, itemId, amount), "CashExchange");
        mode.Give(itemId, amount, "CashExchange");
        return true;
    }

    /// <summary>Buys a hero for gems. Returns false if the player already has him. Callers have checked that the player can pay.</summary>
    public static bool BuyHero(this LobbyMode mode, int heroId)
    {
        if (Data.GetLobby().GetInventory().HasHero(heroId))
            return false;
        mode.Spend(ItemIds.Cash, Data.Tables.FindHeroNew(heroId).CashCost, "BuyHero");
        mode.AddItem(heroId, 1);
        return true;
    }

    /// <summary>Opens a relic slot for all heroes. Callers have checked that the player can pay.</summary>
    public static void BuyRelicSlot(this LobbyMode mode, int slot)
    {
        var heroes = Data.GetLobby().GetHeroDatas();
        mode.Spend(ItemIds.Cash, heroes.GetRelicSlotPrice(), "RelicSlot");
        heroes.OpenRelicSlot(slot);
        Ring(mode);
    }

    /// <summary>Buys an item with which the next run begins. Returns false if it is sold out or the player cannot pay.</summary>
    public static bool BuyStartItem(this LobbyMode mode, int slot, int index)
    {
        var offers = Data.GetLobby().GetStartItems();
        var (offer, row) = (offers.GetItem(index), offers.GetItem(index).GetRow());
        if (offer.IsSoldOut())
            return mode.Refuse(RowText.GetText("SoldOut"));
        if (!row.IsValid() || Data.GetLobby().GetInventory().GetAmount(row.CostItemId) < row.Cost)
            return TooPoor.Tell(mode);
        mode.Spend(row.CostItemId, row.Cost, "StartItem");
        offers.SelectItem(slot, index);
        Ring(mode);
        return true;
    }

    /// <summary>Buys one of today's bargains. Returns false if it was bought before or the player cannot pay.</summary>
    public static bool BuyRandomStoreItem(this LobbyMode mode, int index, bool noCost)
    {
        var offer = Data.GetStore().GetStoreRandom().GetItem(index);
        var row = Data.Tables.FindStoreRandomItem(offer.GetId());
        if (offer.IsSoldOut())
            return mode.Refuse(RowText.GetText("SoldOut"));
        var price = row.GetDiscountedCost();
        if (!row.IsValid() || (!noCost && Data.GetLobby().GetInventory().GetAmount(row.CostItemId) < price))
            return TooPoor.Tell(mode);
        if (!noCost)
        {
            mode.Spend(row.CostItemId, price, "StoreRandom");
            TrackingEvents.LogRewardCurrency(mode.GetTracking(), row.ItemId, row.Amount, "StoreRandom");
        }
        mode.AddItem(row.ItemId, row.Amount);
        offer.SetSoldOut();
        Ring(mode);
        return true;
    }

    // Plays the same sound as the shops in the dungeons.
    private static void Ring(LobbyMode mode) => mode.GetSoundManager()?.PlayCue("Item/", "buySound");
}
