using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Game.Tests.Data;

/// <summary>Tests each step of the migration with a save of the last version that needs it, and with one of the next version.</summary>
public sealed class MigrationTests
{
    private const int Unknown = 999_999;
    private const int Cash = 9901;
    private const string Package = "com.ambergate.kova.newbie";
    private const int TestDrop = 990_001;
    private const int TestDungeon = 990_002;
    private const int OldHelmet = 990_003;
    private const int OldCompanion = 990_004;

    private static readonly Dictionary<string, Step> steps = new()
    {
        ["items without a row go"] = new(49,
            save => save.lobby.inventory.items.Add(new ItemData { uid = 7000, id = Unknown, amount = 1 }),
            player => !player.Items.FindItem(Unknown).IsValid()),
        ["heroes of claimed stars come"] = new(49,
            save => save.worldMap.dungeonStars.Add(new DungeonStarData { DungeonId = TestDungeon, Rewarded1 = true }),
            player => player.Items.HasHero(5)),
        ["probes without a row go"] = new(49,
            save => save.worldMap.probes.Add(new ProbeData { Id = Unknown }),
            player => !player.DataBase.GetWorldMap().GetProbes().Any(probe => probe.GetId() == Unknown)),
        ["purchases of unknown products go"] = new(49,
            save => save.store.storeIAPData.items.Add(new StoreIAPItemData { pid = "unknown" }),
            player => !player.DataBase.GetStore().GetStoreIAP().FindItem("unknown").IsValid()),
        ["purchases listed twice count once"] = new(49,
            save => save.store.storeIAPData.items.AddRange([new() { pid = Package, buyCount = 3 }, new() { pid = Package, buyCount = 4 }]),
            player => player.DataBase.GetStore().GetStoreIAP().FindItem(Package).GetPeriodBuyCount() == 3),
        ["packages without a limit run out no more"] = new(49,
            save => save.store.storeIAPData.items.Add(new StoreIAPItemData
            {
                pid = Package,
                scheduleInfo = new ScheduleInfoData { id = ScheduleDataId.PackageStore, at = DateTime.MaxValue.Ticks },
            }),
            player => player.DataBase.GetStore().GetStoreIAP().FindItem(Package).GetSecondsLeft() == 0),
        ["studies are counted anew"] = new(49,
            save => SetRecord(save, RecordType.StudyMastery, 7),
            player => player.DataBase.GetRecord().GetRecord(RecordType.StudyMastery, 0) == 0),
        ["progress is reported to the platform"] = new(51,
            save => SetRecord(save, RecordType.CombatRate, 1234),
            player => player.Games.Reports.Exists(report => report.EndsWith(" 1234", StringComparison.Ordinal))),
        ["the rank follows the dungeons"] = new(51,
            save => SetRecord(save, RecordType.TopDungeon, 1000),
            player => player.DataBase.GetOperationRank().GetLevel() > 10),
        ["equipment gets its new number"] = new(51,
            save => save.lobby.inventory.items.Add(new ItemData { uid = 7000, id = OldHelmet, amount = 1 }),
            player => player.Items.FindItemByUid(7000).GetId() == 5101),
        ["companions worn as armour are carried"] = new(58,
            save => save.lobby.inventory.items.Add(new ItemData { uid = 7000, id = OldCompanion, exp = 50, amount = 1 }),
            player => player.Items.FindItemByUid(player.DataBase.GetLobby().GetEquipment().GetEquipped(EquipCategory.MovingWeapon))
                is var item && item.GetId() == 1101 && item.GetAmount() == 1
                && !player.Items.FindItem(OldCompanion).IsValid()),
        ["stars beyond the last are paid back"] = new(58,
            save => save.lobby.heroDatas.heroDatas.Add(new HeroData { id = 2, star = 7 }),
            player => player.DataBase.GetLobby().GetHeroDatas().GetHero(2).GetStar() == 5
                && player.Items.GetAmount(ItemIds.GoldMedal) == 300 && player.Items.GetAmount(ItemIds.SilverMedal) == 20),
        ["a relic slot paid twice is paid back once"] = new(70,
            save =>
            {
                save.lobby.inventory.items.RemoveAll(item => item.id == Cash);
                save.lobby.heroDatas.heroDatas.AddRange([HeroWithThirdSlot(8), HeroWithThirdSlot(9)]);
            },
            player => player.Items.GetAmount(Cash) == Configs.Current.GetRelicSlotCost(2)
                && player.DataBase.GetLobby().GetHeroDatas().IsRelicSlotOpen(2)),
        ["stars of unknown dungeons go"] = new(70,
            save =>
            {
                SetRecord(save, RecordType.StarCount, 1);
                save.worldMap.dungeonStars.Add(new DungeonStarData { DungeonId = Unknown, Star1 = true });
            },
            player => (player.DataBase.GetWorldMap().GetTotalStars(), player.DataBase.GetRecord().GetRecord(RecordType.StarCount, 1)) == (0, 0)),
        ["purchases of one product are added up"] = new(91,
            save => save.store.storeIAPData.items.AddRange([new() { pid = "twice", buyCount = 3 }, new() { pid = "twice", buyCount = 4 }]),
            player => player.DataBase.GetStore().GetStoreIAP().FindItem("twice").GetPeriodBuyCount() == 7),
    };

    private TemporaryFolder folder = null!;

    [SetUp]
    public void Open() => folder = new TemporaryFolder();

    [TearDown]
    public void Close() => folder.Dispose();

    [Test]
    public void A_step_changes_the_versions_that_need_it([ValueSource(nameof(Names))] string name, [Values] bool isNeeded)
    {
        var step = steps[name];
        Store(isNeeded ? step.LastVersion : step.LastVersion + 1, step.Prepare);
        using var player = Open(folder.Path);
        player.Login();
        Assert.That(player.DataBase.IsLoaded);
        Assert.That(step.IsDone(player), Is.EqualTo(isNeeded));
    }

    [TestCase(UserData.CurrentVersion, true)]
    [TestCase(UserData.CurrentVersion - 1, false)]
    public void Only_the_current_version_keeps_its_run(int version, bool expected)
    {
        Store(version, _ => { });
        using var player = Open(folder.Path);
        player.Login();
        Assert.That(player.DataBase.GetDungeon().IsInProgress(), Is.EqualTo(expected));
    }

    [Test]
    public void A_save_may_lack_what_came_later()
    {
        using (var before = Open(folder.Path))
        {
            before.Login();
            new LocalSave().Write("""
                {
                  "Version": 94, "uniqueId": 7, "record": { "signupAt": 1 }, "worldMap": null,
                  "lobby": { "inventory": { "items": [null, { "uid": 6, "id": 1, "amount": 1 }] }, "heroDatas": { "heroDatas": [{ "id": 1 }] } },
                  "store": { "storeFundData": { "list": null }, "storeSlotData": null, "storeVIPData": { "items": [null] } }
                }
                """);
            new LocalSave().SetDirty(true);   // the save has changes, or the copy in the cloud would count as newer
        }
        using var player = Open(folder.Path);
        player.Login();
        Assert.That((player.DataBase.IsLoaded, player.Items.HasHero(1)), Is.EqualTo((true, true)));
        Assert.That(player.DataBase.GetRecord().GetSignupAt().Ticks, Is.EqualTo(1));
        player.DataBase.GetStore().GetStoreFund().GetFundItem(FundCategory.Dungeon).AddAdsRewarded(1);
        var heroes = player.DataBase.GetLobby().GetHeroDatas();
        heroes.GetHero(1).GetRelicSlot(1).Equip(6001);
        Assert.That((heroes.IsRelicSlotOpen(0), heroes.GetHero(1).IsRelicEquipped(6001)), Is.EqualTo((true, true)));
        Assert.That(player.DataBase.GetStore().GetStoreVIP().GetMaxActionPoint(), Is.Zero);
    }

    private static IEnumerable<string> Names() => steps.Keys;

    private static void SetRecord(UserData save, RecordType type, int value)
    {
        save.record.records.RemoveAll(entry => entry.recordType == type);
        save.record.records.Add(new RecordInfoData { recordType = type, record = value });
    }

    private static HeroData HeroWithThirdSlot(int id)
    {
        var hero = HeroData.Default(id);
        hero.relicSlotDatas[2].isOpen = true;
        return hero;
    }

    [Test]
    public void What_a_later_version_has_written_stays_in_the_save_and_reaches_other_devices()
    {
        var written = 0;
        Store(UserData.CurrentVersion + 1, _ => { }, save =>
        {
            save["dungeon"] = null;
            written = Extend(save);
        });
        using (var player = Open(folder.Path))
        {
            player.Login();
            player.CompareCopies();
            player.Play(1);
        }
        using var other = new SavedPlayer(folder.Path, "other");
        other.Login();
        Assert.That((other.Progress, Regex.Count(SaveText.Write(new LocalSave().Read()), "\"later\":{\"list\":\\[1\\]}")), Is.EqualTo((1, written)));
    }

    [Test]
    public void Half_a_letter_in_what_only_a_later_version_knows_keeps_no_save_from_being_written()
    {
        using (var before = Open(folder.Path))
        {
            before.Login();
            var local = new LocalSave();
            local.Write($$"""{"later":"\ud83d",{{SaveText.Write(local.Read())[1..]}}""");
        }
        using var player = Open(folder.Path);
        player.Login();
        player.Play(1);
        Assert.That(new LocalSave().Read().record.Find(RecordType.Walk)?.record, Is.EqualTo(1));
    }

    // Adds an unknown member to each record of a save. Returns the number of records.
    private static int Extend(JsonNode? node)
    {
        if (node is JsonArray list)
            return list.Sum(Extend);
        if (node is not JsonObject record)
            return 0;
        var count = 1 + record.Sum(member => Extend(member.Value));
        record["later"] = new JsonObject { ["list"] = new JsonArray(1) };
        return count;
    }

    // Opens the player with rows that the tables had in earlier versions.
    private static SavedPlayer Open(string folder)
    {
        var player = new SavedPlayer(folder);
        player.Cloud.Games = player.Games;
        var tables = (TableStore)player.DataBase.Tables;
        tables.Append([new RowItemDrop { Id = TestDrop, DropType = DropType.Must, ItemId = 5, AmountMin = 1, AmountMax = 1, Split = 1 }]);
        tables.Append([new RowStar { Id = TestDungeon, Reward1 = TestDrop }]);
        tables.Append([new RowItem { Id = OldHelmet, ItemType = ItemType.Equipment }, new RowItem { Id = OldCompanion }]);
        tables.Append([new RowEquipment { Id = OldHelmet, Category = EquipCategory.Helmet, Change = 5101 }]);
        tables.Append([new RowEquipmentNew { Id = OldCompanion, Category = EquipCategory.MovingWeapon, PrimaryEquipment = 1101 }]);
        tables.Append([new RowStarUpgradeCost { StarType = StarType.Hero, Star = 5, CostItemId1 = ItemIds.GoldMedal, Cost1 = 300, CostItemId2 = ItemIds.SilverMedal, Cost2 = 20 }]);
        ItemDropQueries.BuildDropGroups(tables);
        return player;
    }

    private void Store(int version, Action<UserData> prepare, Action<JsonNode>? rewrite = null)
    {
        using var player = Open(folder.Path);
        player.Login();
        var (local, save) = (new LocalSave(), new LocalSave().Read());
        save.Version = version;
        prepare(save);
        var text = JsonNode.Parse(SaveText.Write(save))!;
        rewrite?.Invoke(text);
        local.Write(text.ToJsonString());
    }

    private sealed record Step(int LastVersion, Action<UserData> Prepare, Func<SavedPlayer, bool> IsDone);
}
