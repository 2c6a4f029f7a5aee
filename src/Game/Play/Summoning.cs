namespace Game.Play;

/// <summary>Summons items: draws them, takes the price, gives them to the player and lets the current page show them.</summary>
public static class Summoning
{
    private const int ManyDrops = 9;   // a summon that brings more items than this wins a free summon
    private const int EntriesBeforeKeys = 4;

    private static DataBase Data => DataBase.Current;

    /// <summary>
    /// Summons several times at once, for gems or for free. The level of the summon decides which items can come. Returns whether the player has won another
    /// free summon.
    /// </summary>
    public static bool Summon(this LobbyMode mode, int id, int multiply, bool isCash, bool isFree)
    {
        var summon = Data.GetLobby().GetSummon(id);
        var level = summon.GetLevel();
        var row = SummonQueries.PickSummon(Data.Tables, id, level.Level);
        var result = SummonQueries.Summon(Data.Tables, id, level.Level, row.SummonMin, row.SummonMax, multiply);
        if (!isFree && !TryPay(mode, id, level.CostItemId, level.Cost * multiply, isCash))
            return result.Drops.Count > ManyDrops;
        summon.AddExp(result.Exp * multiply);
        for (var i = 0; i < result.Drops.Count; i++)
            result.Drops[i] = result.Drops[i] with { isNew = result.Drops[i].isNew && !Data.GetLobby().GetInventory().FindItem(result.Drops[i].Id).IsOwned() };
        foreach (var drop in result.Drops)
            Give(mode, id, drop, multiply, result);
        result.Completed = true;
        (mode.GetCurrentPage() as ISummonPage)?.Summon(result);
        return result.Drops.Count > ManyDrops;
    }

    /// <summary>
    /// Opens a parcel. The last parcel of each cycle holds an extra item; the experience of the summon counts the parcels opened in the current cycle.
    /// </summary>
    /// <returns>the contents; null when the player cannot pay</returns>
    public static List<Drop>? Unpack(this LobbyMode mode, int id, bool isFree)
    {
        var summon = Data.GetLobby().GetSummon(id);
        var level = summon.GetExp() + 1;
        var (row, cost) = (SummonQueries.PickSummon(Data.Tables, id, level), Data.Tables.FindSummonLevel(id, level));
        var isCash = Data.GetLobby().GetInventory().GetAmount(cost.CostItemId) < cost.Cost;
        if (!row.IsValid() || (!isFree && !TryPay(mode, id, cost.CostItemId, cost.Cost, isCash)))
            return null;
        var drops = SummonQueries.Summon(Data.Tables, id, level, row.SummonMin, row.SummonMax, 1).Drops;
        foreach (var drop in drops)
        {
            mode.Give(drop.Id, drop.Amount, Detail(id));
            Count(drop.Id, drop.Amount);
        }
        if (level < SummonQueries.GetMaxLevel(Data.Tables, id))
            summon.AddExp(1);
        else
            summon.ResetExp();
        return drops;
    }

    private static bool TryPay(LobbyMode mode, int id, int costItem, int amount, bool isCash)
    {
        var inventory = Data.GetLobby().GetInventory();
        if (isCash)
        {
            if (!StoreCashItemQueries.CanPayInGems(Data.Tables, costItem, amount))
            {
                mode.OfferGems();
                return TooPoor.Tell(mode);
            }
            mode.Spend(ItemIds.Cash, StoreCashItemQueries.GetGemPrice(Data.Tables, costItem, amount), Detail(id));
            return true;
        }
        if (inventory.GetAmount(costItem) >= amount)
        {
            mode.Spend(costItem, amount, Detail(id));
            return true;
        }
        if (costItem != ItemIds.CrystalKey)
            return TooPoor.Tell(mode);
        if (Data.GetRecord().GetRecord(RecordType.EnterDungeon, 0) < EntriesBeforeKeys)
            return mode.Refuse(RowText.GetText("NotYetTime"));
        mode.OfferWayToKeys();
        return false;
    }

    private static void Give(LobbyMode mode, int id, in Drop drop, int multiply, SummonResult result)
    {
        var amount = drop.Amount * multiply;
        if (Data.Tables.FindItem(drop.Id).ItemType == ItemType.Hero)
            result.Heroes.Add(GiveHero(mode, id, drop, multiply));
        else
            mode.Give(drop.Id, amount, Detail(id));
        Count(drop.Id, amount);
    }

    /// <summary>Counts summoned items for the quests.</summary>
    private static void Count(int itemId, int amount)
    {
        var record = Data.Tables.FindItem(itemId).ItemType switch
        {
            ItemType.MovingWeapon or ItemType.FixedWeapon => RecordType.SummonWeapon,
            ItemType.Equipment => RecordType.SummonEquip,
            ItemType.Relic => RecordType.SummonRelic,
            _ => RecordType.None,
        };
        if (record != RecordType.None)
            Data.GetRecord().AddRecord(record, amount);
    }

    private static SummonedHero GiveHero(LobbyMode mode, int id, in Drop drop, int multiply)
    {
        var silver = PlayMode.AddHero(drop.Id, multiply);
        if (silver > 0)
            TrackingEvents.LogRewardCurrency(mode.GetTracking(), ItemIds.SilverMedal, silver, Detail(id));
        return new SummonedHero(drop.Id, drop.Amount * multiply, ItemIds.SilverMedal, silver);
    }

    private static string Detail(int id) => $"Summon_{id}";
}
