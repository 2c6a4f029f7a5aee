namespace Balance.Tables;

/// <summary>The shop. Everything in it can also be won by playing. Only the passes raise a player's power directly, and only a little.</summary>
internal static class StoreTables
{
    /// <summary>The packages. "From" is the dungeon after which the offer appears, and "Days" how long it lasts, with 0 for always.</summary>
    public static readonly (int Id, string Product, string Name, int From, int Days, PackageRewardType Choice, (int Item, int Amount)[] Content)[] PackageContents =
    [
        (1, "newbie", "newbie", RowStorePackageItem.OnOccasion, 0, PackageRewardType.Fixed, [(GunTicket, 20), (Parcel, 5)]),
        (2, "equip1", "equip1", RowStorePackageItem.OnOccasion, 3, PackageRewardType.SelectEquipmentA, [(Parcel, 12), (GoldenParcel, 1)]),
        (3, "equip2", "package2", RowStorePackageItem.OnOccasion, 3, PackageRewardType.Fixed, [(Scrap, 7000), (Plans, 100)]),
        (4, "package1", "package1", 12, 3, PackageRewardType.Fixed, [(GunTicket, 12), (CrystalKey, 12)]),
        (5, "hero1", "hero1", 20, 0, PackageRewardType.SelectHeroS, [(HeroCard, 10), (GunTicket, 10)]),
        (6, "hero2", "hero2", 10, 0, PackageRewardType.Fixed, [(7, 1), (HeroCard, 5)]),   // sold on the page of the hero himself
    ];

    /// <summary>Gifts for a number of daily, weekly and monthly packages bought.</summary>
    public static readonly (int Bought, (int Item, int Amount)[] Reward)[] PackageGifts =
        [(5, [(GunTicket, 5)]), (10, [(CrystalKey, 5)]), (20, [(GoldenParcel, 2)])];

    private const int PassSteps = 30;
    private const int VipDays = 30;
    private const int VipPower = 60;   // about as much as one gun in the first area
    private const int NewbieDays = 3;

    private static readonly (string Product, int Price, StoreProductType Type)[] dollars =
    [
        ("cash1", 1, StoreProductType.Consumable),
        ("cash2", 5, StoreProductType.Consumable),
        ("cash3", 10, StoreProductType.Consumable),
        ("cash4", 20, StoreProductType.Consumable),
        ("newbie", 3, StoreProductType.Consumable),
        ("equip1", 3, StoreProductType.Consumable),
        ("equip2", 3, StoreProductType.Consumable),
        ("package1", 3, StoreProductType.Consumable),
        ("hero1", 5, StoreProductType.Consumable),
        ("hero2", 3, StoreProductType.Consumable),
        ("ads1", 0, StoreProductType.Consumable),
        ("daily1", 1, StoreProductType.Consumable),
        ("weekly1", 3, StoreProductType.Consumable),
        ("monthly1", 8, StoreProductType.Consumable),
        ("free", 0, StoreProductType.Consumable), // the free rewards of the season pass
        ("pass1", 5, StoreProductType.Consumable),
        ("fund", 0, StoreProductType.NonConsumable), // the free rewards of every fund
        ("fund1", 5, StoreProductType.NonConsumable),
        ("fund2", 5, StoreProductType.NonConsumable),
        ("fund3", 5, StoreProductType.NonConsumable),
        ("fund4", 5, StoreProductType.NonConsumable),
        ("fund5", 5, StoreProductType.Consumable), // for one week
        ("vip1", 5, StoreProductType.Consumable),
        ("vipp", 5, StoreProductType.Consumable),
        ("vips", 5, StoreProductType.Consumable),
        ("vipn", 1, StoreProductType.Consumable),
        ("vipn2", 2, StoreProductType.Consumable),
        ("vipn3", 3, StoreProductType.Consumable),
        ("adfree", 3, StoreProductType.NonConsumable),
        ("bank1", 1, StoreProductType.Consumable),
        ("bank2", 2, StoreProductType.Consumable),
        ("bank3", 4, StoreProductType.Consumable),
    ];

    public static IEnumerable<RowStoreProduct> Products() => dollars.Select(product => new RowStoreProduct
    {
        Pid = Pid(product.Product),
        ProductType = product.Type,
        Price = $"${product.Price}.00",
        KRW = 1300 * product.Price,
    });

    public static IEnumerable<RowStoreIAPItem> GemPacks()
    {
        (int Gems, int More)[] packs = [(100, 0), (550, 100), (1200, 200), (2600, 300)]; // extra gems in per mille, like all badges
        return packs.Select((pack, i) => new RowStoreIAPItem
        {
            Id = i + 1,
            Pid = Pid($"cash{i + 1}"),
            Name = $"Product_cash{i + 1}",
            ItemId = Gems,
            Amount = pack.Gems,
            FirstBonusAmount = pack.Gems,
            Sale = pack.More,
            RewardSplit = 5,
        });
    }

    /// <summary>The prices in gems.</summary>
    private static readonly (int Item, int Amount, int Cost)[] prices =
        [(GunTicket, 1, 20), (CrystalKey, 1, 25), (Parcel, 1, 20), (GoldenParcel, 1, 120), (HeroCard, 1, 40), (Scrap, 100, 5), (Plans, 10, 5)];

    /// <summary>The gold that gives as much scrap at home as the item is worth; the given amount for items that the shop does not sell.</summary>
    public static int GoldFor(int item, int amount) => GemsFor(item, amount) is > 0 and var gems ? (int)(2 * gems / GemsFor(Scrap, 1)) : int.MaxValue;

    private static double GemsFor(int item, int amount) =>
        prices.Where(price => price.Item == item).Sum(price => (double)amount * price.Cost / price.Amount);

    public static IEnumerable<RowStoreCashItem> CashShelf() => prices.Select((item, i) => new RowStoreCashItem
    {
        Id = i + 1,
        ItemId = item.Item,
        Amount = item.Amount,
        Cost = item.Cost,
        RewardSplit = DropGroup.Icons(item.Amount),
        ShowStore = true,
    });

    /// <summary>The bargains of the day. They are cheaper than the same for gems; for those paid in scrap, a gem counts as twenty.</summary>
    public static IEnumerable<RowStoreRandomItem> RandomShelf()
    {
        (int Item, int Amount, int Currency, int Cost)[] items =
        [
            (Gems, 10, 0, 0),
            (GunTicket, 1, 0, 0),
            (Scrap, 600, 0, 0),
            (GunTicket, 3, Gems, 50),
            (CrystalKey, 2, Gems, 40),
            (Parcel, 1, Scrap, 320),
            (GunTicket, 1, Scrap, 320),
            (Plans, 20, Scrap, 160),
            (HeroCard, 3, Gems, 100),
            (GoldenParcel, 1, Gems, 100),
            (Scrap, 800, Gems, 32),
        ];
        return items.Select((item, i) => new RowStoreRandomItem
        {
            Id = i + 1,
            Free = item.Cost == 0,
            ItemId = item.Item,
            Chance = 10,
            AdsChance = item.Cost == 0 ? 0 : 300,
            Amount = item.Amount,
            CostItemId = item.Cost == 0 ? Gems : item.Currency,
            Cost = item.Cost,
            Sale = item.Cost == 0 ? 0 : Curve.Near(1000 * (1 - (item.Currency == Gems ? item.Cost : GemsFor(Scrap, item.Cost)) / GemsFor(item.Item, item.Amount))),
            RewardSplit = DropGroup.Icons(item.Amount),
        });
    }

    public static IEnumerable<RowStoreAdFree> AdFree() => [new() { Pid = Pid("adfree"), Name = "Product_adfree", ItemId = Gems, Amount = 200 }];

    public static IEnumerable<RowStoreFirstIAP> FirstPurchase()
    {
        (int Item, int Amount)[] gifts = [(GunTicket, 10), (CrystalKey, 5), (Parcel, 5)];
        return gifts.Select((gift, i) => new RowStoreFirstIAP { Id = i + 1, ItemId = gift.Item, Amount = gift.Amount, RewardSplit = DropGroup.Icons(gift.Amount) });
    }

    /// <summary>The package with exactly this hero; empty for heroes without one.</summary>
    public static string FindPackageOf(int hero) =>
        PackageContents.Where(package => package.Content.Any(thing => thing.Item == hero)).Select(package => Pid(package.Product)).FirstOrDefault("");

    public static IEnumerable<RowStorePackageItem> Packages() => PackageContents.Select(package => new RowStorePackageItem
    {
        Id = package.Id,
        Pid = Pid(package.Product),
        Name = $"Product_{package.Name}",
        RewardType = package.Choice,
        SelectableItemAmount = package.Choice == PackageRewardType.Fixed ? 0 : 1,
        Drop = DropTables.Package + package.Id,
        ValuePercent = Worth(package.Product, package.Choice, package.Content),
        LimitMinute = package.Days * 24 * 60,
        LimitCount = 1,
        ConditionTopDungeon = package.From,
    });

    /// <summary>The number on the badge: the price of the content in gems, relative to the gems for the same money.</summary>
    private static int Worth(string product, PackageRewardType choice, (int Item, int Amount)[] content)
    {
        const int GemsForDollar = 110;
        var chosen = choice switch
        {
            PackageRewardType.SelectHeroS => World.Hero.All.First(hero => hero.Grade == ItemGrade.S).Gems,
            PackageRewardType.SelectEquipmentA => prices.First(price => price.Item == GoldenParcel).Cost,
            _ => 0,
        };
        var gems = content.Sum(thing => GemsFor(thing.Item, thing.Amount));
        return 100 * (int)(10 * (gems + chosen) / (GemsForDollar * dollars.First(known => known.Product == product).Price));
    }

    public static IEnumerable<RowStorePackageReward> PackageRewards() =>
        PackageGifts.Select(gift => new RowStorePackageReward { Condition = gift.Bought, Reward = DropTables.PackageReward + gift.Bought });

    public static IEnumerable<RowStoreRepeatPackageItem> RepeatPackages()
    {
        (string Product, RepeatPackageType Type, int Amount)[] packages =
        [
            ("ads1", RepeatPackageType.Ads, 1),
            ("daily1", RepeatPackageType.Daily, 3),
            ("weekly1", RepeatPackageType.Weekly, 10),
            ("monthly1", RepeatPackageType.Monthly, 30),
        ];
        return packages.Select((package, i) => new RowStoreRepeatPackageItem
        {
            Id = i + 1,
            Pid = Pid(package.Product),
            PackageType = package.Type,
            Name = $"Product_{package.Product}",
            LimitCount = 1,
            RewardItemId1 = GunTicket,
            RewardItemAmount1 = package.Amount,
            RewardItemId2 = CrystalKey,
            RewardItemAmount2 = package.Amount,
            RewardItemId3 = Parcel,
            RewardItemAmount3 = package.Amount,
        }).Select(row => row.PackageType == RepeatPackageType.Weekly ? LetChooseGear(row) : row);

        // Two equal pieces, so that they can be merged.
        static RowStoreRepeatPackageItem LetChooseGear(RowStoreRepeatPackageItem row) =>
            row with { RewardType3 = PackageRewardType.SelectEquipmentA, RewardItemId3 = HelmetA, RewardItemAmount3 = 2 };
    }

    /// <summary>The steps of the season pass, which lasts 28 days. The first step needs 90 kills, and each further one 20 more.</summary>
    public static IEnumerable<RowStoreBattlePass> Pass()
    {
        (int Item, int Amount)[] turn = [(Gems, 15), (GunTicket, 3), (Plans, 30)];
        var side = (BattlePassLayer layer, string product) => Enumerable.Range(1, PassSteps).Select(step => new RowStoreBattlePass
        {
            Id = 100 * ((int)layer + 1) + step,
            Pid = Pid(product),
            Layer = layer,
            Step = step,
            Exp = step < PassSteps ? 90 + 20 * step : 0,
            ItemId = turn[(step - 1) % turn.Length].Item,
            Amount = turn[(step - 1) % turn.Length].Amount,
            RewardSplit = DropGroup.Icons(turn[(step - 1) % turn.Length].Amount),
            LimitDay = 28,
        });
        return
        [
            .. side(BattlePassLayer.Free, "free"),
            .. side(BattlePassLayer.IAP, "pass1").SkipLast(1),
            side(BattlePassLayer.IAP, "pass1").Last() with { ItemId = Hero.All.Single(hero => hero.Sprite == "diver").Id, Amount = 1, RewardSplit = 1 },
            new() { Id = 301, Pid = "None", Layer = BattlePassLayer.Replace, ItemId = HeroCard, Amount = 15, RewardSplit = 5 },
        ];
    }

    public static IEnumerable<RowStoreFund> Funds() =>
    [
        .. Fund(FundCategory.Dungeon, 1, Enumerable.Range(1, Curve.Dungeons).Select(d => (d, DungeonPrize(d)))),
        .. Fund(FundCategory.SummonWeaponLevel, 2, Enumerable.Range(2, 9).Select(level => (level, (GunTicket, 5)))),
        .. Fund(FundCategory.BaseCampLevel, 3, Enumerable.Range(2, 19).Select(rank => (rank, (Gems, 20)))),
        .. Fund(FundCategory.RelicCollection, 4, Enumerable.Range(1, 9).Select(step => (5 * step, (CrystalKey, 3)))),
        .. Fund(FundCategory.Roguelike, 5, Enumerable.Range(1, 10).Select(floor => (floor, (Gems, 20)))),
    ];

    public static IEnumerable<RowStoreVIPItem> Vip()
    {
        var pass = (int id, string product, int days, int item, int amount, RowStoreVIPItem first) => Enumerable.Range(0, days).Select(day =>
            (day == 0 ? first : new RowStoreVIPItem()) with
            {
                Id = 100 * id + day,
                Pid = Pid(product),
                Day = day,
                Name = $"Product_{product}",
                ItemId = item,
                Amount = amount,
            });
        var newbiePass = (int id, string product, int item, int amount) => pass(id, product, NewbieDays, item, amount, new()
        {
            ValuePercent = Worth(product, PackageRewardType.Fixed, [(item, NewbieDays * amount)]),
            AdFreeMinite = NewbieDays * 24 * 60,
        });
        return
        [
            .. pass(1, "vip1", VipDays, Gems, 30, new() { Discount = 100, Dungeon2X = true, CombatRate = VipPower, Unlock = VipCondition.VIP }),
            .. pass(2, "vipp", VipDays, CrystalKey, 1, new() { QuickDungeon = true, ProbeSlot = true, MaxActionPoint = 50, CombatRate = VipPower, Unlock = VipCondition.VIP }),
            .. pass(3, "vips", VipDays, GunTicket, 1, new()
            {
                QuickSubDungeon = true,
                MaxSubDungeonKey = 1,
                IdleDungeonBonusDropId = DropTables.IdleCampOfPass,
                CombatRate = VipPower,
                Unlock = VipCondition.SubDungeon,
                Condition = BaitCheese,
            }),
            .. newbiePass(4, "vipn", Gems, 40),
            .. newbiePass(5, "vipn2", GunTicket, 10),
            .. newbiePass(6, "vipn3", CrystalKey, 12),
        ];
    }

    public static IEnumerable<RowStoreBank> Bank()
    {
        int[] sizes = [300, 600, 1200];
        return sizes.Select((size, i) => new RowStoreBank { Level = i + 1, Pid = Pid($"bank{i + 1}"), Max = size, LimitMinute = 3 * 24 * 60, ValuePercent = 3000 });
    }

    public static IEnumerable<RowFreeItem> Presents()
    {
        (int Item, int Amount)[] gifts = [(Gems, 10), (GunTicket, 1), (Plans, 10), (Scrap, 600), (CrystalKey, 1), (Gems, 20)];
        return gifts.Select((gift, i) => new RowFreeItem
        {
            Id = 1,
            Step = i + 1,
            ItemId = gift.Item,
            Amount = gift.Amount,
            Split = DropGroup.Icons(gift.Amount),
            IsAd = i > 0,
        });
    }

    private static string Pid(string product) => $"com.ambergate.kova.{product}";

    /// <summary>The rewards of the dungeon fund: guns and two heroes at some dungeons, otherwise items for the camp.</summary>
    private static (int Item, int Amount) DungeonPrize(int d) => d switch
    {
        10 => (3, 1),
        30 => (7, 1),
        15 => (2106, 1),
        20 => (2206, 1),
        25 => (2306, 1),
        35 => (2406, 1),
        40 => (2108, 1),
        45 => (2208, 1),
        50 => (2308, 1),
        55 => (2408, 1),
        _ => (d % 5) switch
        {
            0 => (GunTicket, 5),
            1 => (Gems, 20),
            2 => (GunTicket, 3),
            3 => (Scrap, 200 + 100 * d),
            _ => (Plans, 20 + d),
        },
    };

    private static IEnumerable<RowStoreFund> Fund(FundCategory category, int number, IEnumerable<(int Exp, (int Item, int Amount) Prize)> steps)
    {
        var all = steps.ToArray();
        foreach (var layer in Enum.GetValues<FundLayer>())
        {
            for (var i = 0; i < all.Length; i++)
            {
                var (item, amount) = layer == FundLayer.Free ? all[i].Prize : Again(all[i].Prize);
                yield return new RowStoreFund
                {
                    Id = 1000 * number + 100 * (int)layer + i + 1,
                    Category = category,
                    Pid = Pid(layer == FundLayer.Free ? "fund" : $"fund{number}"),
                    Layer = layer,
                    Step = i + 1,
                    Exp = all[i].Exp,
                    ItemId = item,
                    Amount = amount,
                    RewardSplit = DropGroup.Icons(amount),
                    IsLast = i == all.Length - 1,
                };
            }
        }
    }

    /// <summary>The paid rewards repeat the free ones. Medals replace a second copy of a hero, and plans a second copy of a gun.</summary>
    private static (int Item, int Amount) Again((int Item, int Amount) prize) => prize.Item switch
    {
        < 100 => (SilverMedal, 15),
        < 3000 => (Plans, 50),
        _ => prize,
    };
}
