using static Game.Tables.Ranks.OperationRankUnlock;

namespace Balance.Tables;

/// <summary>The ranks of the camp, the training of guns, and the ranking race.</summary>
internal static class RankTables
{
    private static readonly (int Rank, OperationRankUnlock Content)[] contents =
    [
        (1, MailBox),
        (2, Summon), (2, DailyAttendance),
        (3, Equip), // the player then has companions to choose from
        (4, OperationRankUnlock.Quest), (4, IdleDungeon),
        (5, OperationRankUnlock.Relic), (5, BattlePass),
        (6, BeginnerQuest), (6, QuickDungeon), (6, Vip),
        (7, Fortune), (7, RepeatPackage),
        (8, Bank),
        (9, Roguelike), (9, WebShop),
        (10, Coupon),
        (BarracksRank, Barrack),
    ];

    /// <summary>
    /// Unlocks that are not announced: what has to be bought is no reward, a web shop does not exist everywhere, and barracks are only decoration.
    /// </summary>
    private static readonly OperationRankUnlock[] unannounced = [DailyAttendance, QuickDungeon, Vip, RepeatPackage, Bank, WebShop, Coupon, Barrack];

    /// <summary>The rank that gives each gun of a kind, by grade.</summary>
    private static readonly Dictionary<ItemGrade, int[]> gunRanks = new()
    {
        [ItemGrade.A] = [1, 4, 6, 8],
        [ItemGrade.S] = [10, 11, 12, 13],
        [ItemGrade.SS] = [17, 18, 19, 20],
    };

    private const int BarracksRank = 16;

    private static readonly (int Rank, string[] Layers)[] camp =
    [
        (1, ["tent", "campfire", "training-ground", "fireflies"]),
        (2, ["woodpile"]),
        (3, ["flowers"]),
        (4, ["workshop"]),
        (5, ["lab"]), // which has the relics
        (6, ["signpost"]),
        (7, ["garden", "kitchen"]), // which has the wheel of fortune
        (8, ["store", "fence"]),
        (9, ["hammock"]), // stays until its place is needed
        (11, ["cat"]),
        (12, ["radio-mast", "lanterns"]),
        (13, ["balloon"]),
        (BarracksRank, ["barracks", "hangar", "garland"]),
        (18, ["aurora"]),
    ];

    private const int RivalGroups = 6;

    /// <summary>
    /// The ranking races: the power from which on each is used, what a player gains in two or three days by then, and the prizes of the
    /// first three places and of all others. A player who gains that much wins every other race.
    /// </summary>
    private static readonly (int Power, int Goal, (int Item, int Amount)[] Prizes)[] races =
    [
        (0, 1000, [(GunTicket, 10), (GunTicket, 6), (GunTicket, 4), (GunTicket, 2)]),
        (1000, 1000, [(CrystalKey, 8), (CrystalKey, 5), (CrystalKey, 3), (CrystalKey, 1)]),
        (3000, 1000, [(HeroCard, 6), (HeroCard, 4), (HeroCard, 2), (HeroCard, 1)]),
        (6000, 1000, [(GoldenParcel, 2), (GoldenParcel, 1), (Parcel, 4), (Parcel, 2)]),
        (10000, 1000, [(CrystalKey, 12), (CrystalKey, 7), (CrystalKey, 4), (CrystalKey, 2)]),
        (15000, 500, [(HeroCard, 10), (HeroCard, 6), (HeroCard, 4), (HeroCard, 2)]),
        (22000, 200, [(Plans, 300), (Plans, 200), (Plans, 100), (Plans, 50)]),
    ];

    private static IEnumerable<int> Ranks => Enumerable.Range(1, Curve.RankCap.Length);

    public static IEnumerable<RowOperationRank> Conditions() =>
        Curve.RankDungeon.Select((dungeon, i) => new RowOperationRank { Level = i + 1, Dungeon = dungeon, Star = Curve.RankStars(dungeon), Combat = Curve.RankPower(dungeon) });

    public static IEnumerable<RowOperationRankUnlock> Unlocks() => Ranks.SelectMany(rank => (RowOperationRankUnlock[])
    [
        new() { Level = rank, Category = WeaponLevel, Value = Curve.RankCap[rank - 1], Text = "Unlock_WeaponLevel" },
        .. Gun.All.Where(gun => gun.From == GunSource.Rank && gunRanks[Band(gun.Grade)][(int)gun.Kind - 1] == rank)
            .Select(gun => new RowOperationRankUnlock { Level = rank, Category = Weapon, Value = gun.Id, Text = "None" }),
        .. SideRun.All.Where(run => run.Rank == rank)
            .Select(run => new RowOperationRankUnlock { Level = rank, Category = SubDungeon, Value = run.Id, Text = run.Tier == 1 ? $"Unlock_SubDungeon_{run.Kind}" : $"DungeonName_{run.Id}" }),
        .. contents.Where(content => content.Rank == rank)
            .Select(content => new RowOperationRankUnlock { Level = rank, Category = content.Content, Text = unannounced.Contains(content.Content) ? "None" : $"Unlock_{content.Content}" }),
    ]);

    public static IEnumerable<RowOperationRankWeapon> Training() => Grades.Bands.SelectMany(band => Enumerable.Range(1, Curve.RankCap[^1]).Select(level => new RowOperationRankWeapon
    {
        Level = level,
        Grade = band,
        Combat = band.Pick(0, 0, 10, 15, 20) * (level - 1),
        CostItemId = Scrap,
        Cost = Curve.Near(band.Pick(0, 0, 1, 1.5, 2.2) * (40 + 10 * level + 0.5 * level * level)),
        DamageMultiply = 100 + 4 * (level - 1),
        Desc = "Training_Damage",
    }));

    public static IEnumerable<RowBaseCampLayer> CampLayers() => Ranks.SelectMany(rank => camp.Where(part => part.Rank <= rank)
        .SelectMany(part => part.Layers).Where(layer => layer != "hammock" || rank < BarracksRank).Select(layer => new RowBaseCampLayer { Level = rank, Layer = layer }));

    public static IEnumerable<RowRanking> Rankings() => races.Select((race, i) => new RowRanking
    {
        Id = i + 1,
        ComabatMin = race.Power,
        ComabatMax = i + 1 < races.Length ? races[i + 1].Power - 1 : 99999999,
        Goal = race.Goal,
        Group = Math.Min(i + 1, RivalGroups),
        GrowthComabatPerSession = race.Goal / 8,
        ItemId = race.Prizes[3].Item,
        Amount = race.Prizes[3].Amount,
        ItemIdRank1 = race.Prizes[0].Item,
        AmountRank1 = race.Prizes[0].Amount,
        ItemIdRank2 = race.Prizes[1].Item,
        AmountRank2 = race.Prizes[1].Amount,
        ItemIdRank3 = race.Prizes[2].Item,
        AmountRank3 = race.Prizes[2].Amount,
    });

    public static IEnumerable<RowBot> Rivals() => Enumerable.Range(1, RivalGroups).SelectMany(band => Enumerable.Range(0, 8).Select(place => Rival(band, place)));

    private static RowBot Rival(int band, int place)
    {
        var grade = Math.Min(band, 5);
        var power = (races[band - 1].Power + races[band].Power) / 2;
        var relic = (int slot) => slot <= band + 1 ? 6001 + (7 * place + 11 * band + 13 * slot) % World.Relic.All.Length : 0;
        var relicLevel = (int slot) => slot <= band + 1 ? band : 0;
        return new RowBot
        {
            Id = 100 * band + place + 1,
            Group = band,
            BotType = place < 3 ? BotType.Rival : place < 5 ? BotType.Chaser : BotType.Background,
            DailySession = place + 2,
            GrowthPower = 300, // in per mille
            SleepStartHour = 20 + place % 4,
            SleepEndHour = 4 + place % 4,
            HeroId = (place + band - 1) % Hero.All.Length + 1,
            HeroLevel = Curve.Rank(Enumerable.Range(1, Curve.Dungeons).Last(d => Curve.Need(d) <= power) - 1) - place % 3,   // as the player's own: the rank of the camp
            HeroStar = band - 1,
            MovingWeaponId = 1100 + 10 * (place % 5) + grade,
            MovingWeaponLevel = band,
            MovingWeaponStar = band - 1,
            HelmetId = 5100 + grade,
            HelmetLevel = Math.Min(band, 4),
            ArmorId = 5200 + grade,
            ArmorLevel = Math.Min(band, 4),
            GlovesId = 5300 + grade,
            GlovesLevel = Math.Min(band, 4),
            ShoesId = 5400 + grade,
            ShoesLevel = Math.Min(band, 4),
            RelicId1 = relic(1),
            RelicLevel1 = relicLevel(1),
            RelicId2 = relic(2),
            RelicLevel2 = relicLevel(2),
            RelicId3 = relic(3),
            RelicLevel3 = relicLevel(3),
            RelicId4 = relic(4),
            RelicLevel4 = relicLevel(4),
            RelicId5 = relic(5),
            RelicLevel5 = relicLevel(5),
        };
    }

    private static ItemGrade Band(ItemGrade grade) => grade < ItemGrade.A ? ItemGrade.A : grade;
}
