using static Game.Tables.Items.ItemGrade;

namespace Balance.Tables;

/// <summary>All items, and what shops sell and rooms contain during a run.</summary>
internal static class ItemTables
{
    /// <summary>
    /// Items that can be carried: the sprite when they lie in a room, the place where they are found and, for those taken home, the colour of the frame.
    /// </summary>
    private static readonly (int Id, string Sprite, ItemType Type, string From, ItemGrade Grade)[] things =
    [
        (FlightTicket, "pickup/ticket-helicopter", ItemType.Currency, "CampRank", A),
        (BaitCheese, "pickup/cheese", ItemType.Currency, "CampRank", A),
        (VaultTicket, "pickup/ticket-dungeon", ItemType.Currency, "CampRank", A),
        (Gold, "pickup/gold", ItemType.Currency, "Run", C),
        (9004, "pickup/medal-bronze", ItemType.Currency, "Run", ItemGrade.None),
        (9005, "pickup/key-skull", ItemType.Currency, "Run", ItemGrade.None),
        (Potion, "pickup/potion", ItemType.Potion, "Run", ItemGrade.None),
        (Heart, "pickup/heart", ItemType.Health, "Run", ItemGrade.None),
        (9202, "pickup/drumstick", ItemType.Health, "Run", ItemGrade.None),
        (9203, "pickup/pizza-slice", ItemType.Health, "Run", ItemGrade.None),
        (9204, "pickup/cupcake", ItemType.Health, "Run", ItemGrade.None),
        (9205, "pickup/watermelon", ItemType.Health, "Run", ItemGrade.None),
        (Key, "pickup/key", ItemType.Currency, "Attendance", B),
        (Gems, "pickup/gem", ItemType.Currency, "Quest", A),
        (GunTicket, "pickup/ticket-summon", ItemType.Currency, "Run", A),
        (Scrap, "pickup/scrap", ItemType.Currency, "Run", B),
        (Plans, "pickup/blueprint", ItemType.Currency, "Run", C),
        (CrystalKey, "pickup/key-crystal", ItemType.Currency, "Run", A),
        (Parcel, "pickup/gift-small", ItemType.Currency, "Quest", B),
        (GoldenParcel, "pickup/gift-golden", ItemType.Currency, "Quest", S),
        (HeroCard, "pickup/hero-card", ItemType.Currency, "SideRun", A),
        (SilverMedal, "pickup/medal-silver", ItemType.Currency, "Quest", B),
        (GoldMedal, "pickup/medal-gold", ItemType.Currency, "Quest", S),
        (SeasonPoint, "pickup/pass-point", ItemType.BattlePass, "Run", A),
        (Pep, "icon/energy", ItemType.ActionPoint, "Quest", B),
    ];

    private static readonly int[] staysInTheRun = [Gold, 9004, 9005, Potion, Heart, 9202, 9203, 9204, 9205];

    public static IEnumerable<RowItem> Items() =>
    [
        .. Hero.All.Select(hero => Item(hero.Id, $"hero/{hero.Sprite}", ItemType.Hero, hero.From) with { ItemGrade = hero.Grade, LobbyItem = true }),
        .. Companion.All.Select(gun => Item(gun.Id, $"weapon/{gun.Sprite}", ItemType.MovingWeapon, gun.Id == 1101 ? "Start" : "SummonGun")
            with { ItemGrade = gun.Grade, LobbyItem = true, Desc = $"WeaponDesc_{gun.Id}" }),
        .. Gun.All.Select(gun => Item(gun.Id, $"weapon/{gun.Sprite}", ItemType.FixedWeapon, gun.From switch
        {
            GunSource.Rank => "CampRank",
            GunSource.Fund => "Fund",
            _ => "SummonGun",
        }) with { ItemGrade = gun.Grade, Desc = $"WeaponDesc_{gun.Id}", SellPrice = gun.Grade.Pick(20, 40, 80, 160, 320) }),
        .. SpecialGun.Grenades.Select(gun => Item(gun.Id, $"weapon/{gun.Sprite}", ItemType.ThrowWeapon, "Run")
            with { ItemGrade = gun.Grade, Desc = $"WeaponDesc_{gun.Id}" }),
        .. SpecialGun.Fever.Concat(SpecialGun.Helicopter).Select(gun => Item(gun.Id, $"weapon/{gun.Sprite}", ItemType.None, "Run")
            with { ItemGrade = gun.Grade, Desc = $"WeaponDesc_{gun.Id}" }),
        .. Armour.All.Select(piece => Item(piece.Id, $"equipment/{piece.Sprite}", ItemType.Equipment, piece.Grade.Pick("Parcel", "Parcel", "GoldenParcel", "Merge", "Merge"))
            with { ItemGrade = piece.Grade, LobbyItem = true, Desc = piece.Slot switch
            {
                EquipCategory.Armor => "Ability_Health",
                EquipCategory.Gloves => "Ability_CriticalChance",
                EquipCategory.Shoes => "Ability_MoveSpeed",
                _ => "EquipEffect_Helmet",
            } }),
        .. Relic.All.Select(relic => Item(relic.Id, $"relic/{relic.Sprite}", ItemType.Relic, "SummonRelic") with { ItemGrade = relic.Grade, LobbyItem = true }),
        .. GrowthTables.Runes().Select(Rune),
        .. things.Select(thing => Item(thing.Id, thing.Sprite, thing.Type, thing.From) with
        {
            ItemGrade = thing.Grade,
            LobbyItem = !staysInTheRun.Contains(thing.Id),
            SellPrice = thing.Id == Potion ? 30 : 0,
        }),
    ];

    /// <summary>The shops of runs. Which goods a shop has depends on the grade of the hero's gun.</summary>
    public static IEnumerable<RowShop> RunShops() => Enumerable.Range(1, 10).SelectMany(area => Grades.All.SelectMany(grade =>
    {
        var better = grade == ItemGrade.SS ? grade : grade + 1;
        var grenades = SpecialGun.GrenadesOf(area).Where(gun => gun.Grade <= grade).GroupBy(gun => gun.Grade).MaxBy(band => band.Key)!.ToList();
        (int Chance, int Item, int Amount, int Price)[] shelf =
        [
            (4, Potion, 1, 15),
            .. grenades.Select(gun => (Math.Max(1, 4 / grenades.Count), gun.Id, 3, 12)),
            .. Gun.All.Where(gun => gun.Grade == better && gun.From == GunSource.Rank).Select(gun => (1, gun.Id, 1, 40)),
            (2, GunTicket, 1, 50),
            (2, CrystalKey, 1, 50),
        ];
        return shelf.Select(offer => new RowShop
        {
            Id = 100 * area + (int)grade,
            Chance = offer.Chance,
            ItemId = offer.Item,
            Amount = offer.Amount,
            BuyPrice = Math.Min(offer.Price * Curve.Gold(area), StoreTables.GoldFor(offer.Item, offer.Amount)),
        });
    }));

    /// <summary>The items that can be bought for the next run. Gold becomes half as much scrap at home, or as much in a run that counts twice.</summary>
    public static IEnumerable<RowStartItem> StartItems()
    {
        (int Chance, int Item, int Amount, int Currency, int Cost)[] offers =
        [
            (4, Potion, 1, Scrap, 100),
            .. SpecialGun.GrenadesOf(area: 2).Select(gun => (1, gun.Id, gun.Magazine, Scrap, gun.Grade.Pick(80, 120, 160, 240, 320))),
            (2, Gold, 400, Scrap, 450),
            (1, Key, 1, Scrap, 50),
            .. Gun.All.Where(gun => gun.Grade == A).Select(gun => (1, gun.Id, 1, Scrap, 400)),
        ];
        return offers.Select((offer, i) => new RowStartItem
        {
            Id = i + 1,
            ItemId = offer.Item,
            Chance = offer.Chance,
            Amount = offer.Amount,
            CostItemId = offer.Currency,
            Cost = offer.Cost,
        });
    }

    public static IEnumerable<RowItemSpawn> Spawns() =>
    [
        new() { Id = 1, Chance = 1, ItemId = Heart, AmountMin = 1, AmountMax = 1 },
        new() { Id = 2, Chance = 1, ItemId = Potion, AmountMin = 1, AmountMax = 1 },
        new() { Id = 3, Chance = 1, ItemId = Grenade, AmountMin = 3, AmountMax = 3 },
    ];

    private static RowItem Rune(RowRune rune)
    {
        var isEssence = rune.RuneType == RuneType.Essence;
        var stat = rune.PrimaryType switch
        {
            StatsPrimaryType.STR => "strength",
            StatsPrimaryType.DEX => "dexterity",
            StatsPrimaryType.INT => "intelligence",
            StatsPrimaryType.VIT => "vitality",
            _ => "luck",
        };
        return Item(rune.Id, $"rune/{(isEssence ? "essence" : "rune")}-{stat}-{rune.Level}", isEssence ? ItemType.Essence : ItemType.Rune, "Tower") with
        {
            ItemGrade = (ItemGrade)(rune.Level + (isEssence ? 0 : 2)),
            LobbyItem = true,
        };
    }

    private static RowItem Item(int id, string sprite, ItemType type, string from) => new()
    {
        Id = id,
        ItemType = type,
        Path = $"Item/{sprite}",
        Icon = sprite,
        Name = $"ItemName_{id}",
        Desc = $"ItemDesc_{id}",
        AcquisitionText = $"Acquire_{from}",
    };
}
