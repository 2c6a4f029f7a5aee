namespace Balance.Tables;

/// <summary>All drop groups. The first digits of an id say where the drop comes from.</summary>
internal static class DropTables
{
    public const int NewSave = 50101;
    public const int TutorialChest = 50102;
    public const int PlainChest = 20000; // + area
    public const int LockedChest = 20100;
    public const int Urn = 20200; // + area
    public const int VaultChest = 20300; // + tier
    public const int GoldenVaultChest = 20350; // + tier
    public const int PigHit = 22000; // + area
    public const int PigEnd = 22100; // + area
    public const int BigPigHit = 22200; // + tier
    public const int Wheel = 23000; // + area
    public const int Quest = 40000; // + quest
    public const int WeeklyReward = 41000; // + points
    private const int BeginnerReward = 41000; // + 100 × plan + quests done
    public const int IdleCamp = 43000;
    public const int IdleCampOfPass = 43001; // what the pass adds to it
    public const int Probe = 43100; // + probe
    public const int FortuneGems = 43200;
    public const int Summon = 45000; // + 100 × summon + row
    public const int Package = 46000; // + package
    public const int PackageReward = 46100; // + packages bought

    private const int CampScrap = 240;

    private static readonly int[] allFood = [Heart, 9202, 9203, 9204, 9205];

    private static IEnumerable<int> Areas => Enumerable.Range(1, 10);

    public static IEnumerable<RowItemDrop> Common() => Rows(
        new DropGroup(NewSave).Must(1101, 1).Must(Scrap, 200).Must(Gems, 100).Must(GunTicket, 6).Must(Key, 3),
        new DropGroup(TutorialChest).Must(Gold, 60).Must(GunTicket, 3),
        new DropGroup(DungeonTables.HardReward).Must(CrystalKey, 1));

    public static IEnumerable<RowItemDrop> Dungeon() => Rows(
    [
        .. Monster.All.Where(monster => monster.GoldPart > 0).Select(monster => Kill(monster, monster.Id, monster.Area)),
        .. Monster.All.Where(monster => monster.GoldPart > 0).Select(monster => Kill(monster, monster.TwinId, monster.Area + 5)),
        .. Areas.Select(area => new DropGroup(PlainChest + area).Must(Gold, 10 * Curve.Gold(area))),
        new DropGroup(LockedChest).Draw((35, GunTicket, 1), (25, CrystalKey, 1), (25, Plans, 10), (10, Parcel, 1), (5, Gems, 10)),
        .. Areas.Select(area => new DropGroup(Urn + area).Draw((2, 0, 0), (1, Gold, Curve.Gold(area) / 2))),
        .. Areas.Select(area => new DropGroup(PigHit + area).Must(Gold, 3 * Curve.Gold(area))),
        .. Areas.Select(area => new DropGroup(PigEnd + area).Must(Gold, 20 * Curve.Gold(area))),
        .. Areas.Select(area => new DropGroup(Wheel + area).Must(Gold, 5 * Curve.Gold(area))),
    ]);

    /// <summary>The things found during side runs. The hero card that each run gives comes at its end.</summary>
    public static IEnumerable<RowItemDrop> SideRuns() => Rows(
    [
        .. SideRun.All.Where(run => run.Kind == DungeonSubType.Helicopter)
            .Select(run => new DropGroup(Monster.Couriers[run.Tier - 1].Id).Must(GunTicket, run.Prize)),
        .. SideRun.All.Where(run => run.Kind == DungeonSubType.BigPig)
            .Select(run => new DropGroup(BigPigHit + run.Tier).Must(Scrap, run.Prize / 100)),
        .. SideRun.All.Where(run => run.Kind == DungeonSubType.Treasure)
            .SelectMany(run => new[] { new DropGroup(VaultChest + run.Tier), new DropGroup(GoldenVaultChest + run.Tier).Must(Parcel, 1) }, (run, chest) => chest.Must(Plans, (run.Prize + 8) / 9)), // nine chests hold at least the prize on the door
        .. SideRun.All.Select(QuickRun),
    ]);

    public static int OfBook(int group, int done) => BeginnerReward + 100 * group + done;

    public static IEnumerable<RowItemDrop> Lobby() => Rows(
    [
        .. DungeonTables.First.SelectMany(Stars),
        .. QuestTables.All.Select(quest => Gift(Quest + quest.Id, quest.Reward)),
        .. QuestTables.WeeklyRewards.Select(step => Gift(WeeklyReward + step.Points, step.Reward)),
        .. QuestTables.BeginnerRewards.Select(step => Gift(OfBook(step.Group, step.Done), step.Reward)),
        new DropGroup(IdleCamp).Must(Scrap, CampScrap).Draw((1, Plans, 1), (2, 0, 0)),
        new DropGroup(IdleCampOfPass).Must(Scrap, CampScrap / 2), // the text Vip_MineCart promises half as much again
        .. Enumerable.Range(1, 10).Select(probe => new DropGroup(Probe + probe).Must(Scrap, 700 * probe).Must(Plans, 4)),
        new DropGroup(FortuneGems).Must(Gems, 50),
        .. Enumerable.Range(1, Curve.Dungeons).Select(d => new DropGroup(DungeonTables.QuickReward + d).Must(Scrap, Curve.RunScrap(d))),
    ]);

    public static IEnumerable<RowItemDrop> Shop() => Rows(
    [
        .. StoreTables.PackageContents.Select(package => Gift(Package + package.Id, package.Content)),
        .. StoreTables.PackageGifts.Select(gift => Gift(PackageReward + gift.Bought, gift.Reward)),
    ]);

    public static IEnumerable<RowItemDrop> Summons() => Rows(SummonTables.Drops());

    private static IEnumerable<RowItemDrop> Rows(params IEnumerable<DropGroup> groups) => groups.SelectMany(group => group);

    private static DropGroup Gift(int id, params (int Item, int Amount)[] things) =>
        things.Aggregate(new DropGroup(id), (group, thing) => group.Must(thing.Item, thing.Amount));

    private static DropGroup Kill(Monster monster, int id, int area)
    {
        var grenades = SpecialGun.GrenadesOf(area).ToList();
        var group = new DropGroup(id).Must(Gold, (int)Math.Round(monster.GoldPart * Curve.Gold(area)))
            .Draw([(970, 0, 0), .. allFood.Select(food => (6, food, 1))])
            .Draw([(97 * grenades.Count, 0, 0), .. grenades.Select(gun => (3, gun.Id, 2))]);   // a guide quest requires three throws
        return monster.Class is MonsterClass.Boss or MonsterClass.Giant
            ? group.Draw(Armour.Of(area > 5 ? ItemGrade.A : ItemGrade.B).Select(piece => (1, piece, 1)))
            : group;
    }

    private static DropGroup QuickRun(SideRun run)
    {
        var group = new DropGroup(DungeonTables.QuickReward + run.Id);
        var prize = run.Kind switch
        {
            DungeonSubType.Helicopter => group.Must(GunTicket, run.Prize),
            DungeonSubType.BigPig => group.Must(Scrap, run.Prize),
            _ => group.Must(Plans, run.Prize).Must(Parcel, 1),
        };
        return prize.Must(HeroCard, 1);
    }

    /// <summary>The rewards of the three stars: for clearing the dungeon, for doing so without a retry, and in time.</summary>
    private static DropGroup[] Stars(int d)
    {
        var group = (int star) => new DropGroup(DungeonTables.StarReward(d, star));
        return Curve.IsBoss(d)
            ? [group(1).Must(Gems, 20).Must(GoldenParcel, 1), group(2).Must(GunTicket, 6), group(3).Must(SilverMedal, 10).Must(GoldMedal, 2)]
            : [group(1).Must(Gems, 10), group(2).Must(GunTicket, 3), group(3).Must(SilverMedal, 5)];
    }
}
