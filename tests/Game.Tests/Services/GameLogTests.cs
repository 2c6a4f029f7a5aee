using Game.Services.Consent;
using Game.Start;
using Game.Tests.Data;
using Game.Tests.Logs;
using Sdk.Analytics;
using Sdk.Logs;

namespace Game.Tests.Services;

/// <summary>Tests the logs that the game sends to its makers.</summary>
public sealed class GameLogTests
{
    private TemporaryFolder folder = null!;
    private CollectorWire wire = null!;
    private SavedPlayer player = null!;
    private ATracking hub = null!;

    private DataBase Data => player.DataBase;

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        wire = CollectorWire.Lay();
        Open();
    }

    [TearDown]
    public void End()
    {
        player.Dispose();
        CollectorWire.Cut();
        folder.Dispose();
    }

    [Test]
    public void It_tells_of_a_run_from_floor_to_floor()
    {
        player.Login();
        Data.Reward();   // ends the first lesson
        var row = Data.Tables.FindDungeon(3);
        Data.StartDungeonRun(row.Id, row.StartStage);
        player.Game.Step(100);
        ACommonLog.FloorCleared(hub, row.Id, row.StartStage);
        player.Game.Step(60);
        ACommonLog.FloorCleared(hub, row.Id, row.StartStage + 1);
        player.Game.Step(5);
        ACommonLog.FloorFailed(hub);
        ACommonLog.GaveUp(hub);
        var hero = Data.GetDungeon().GetHero().GetId();
        Assert.That(Read("stage/"), Is.EqualTo(new[]
        {
            "stage/enter stage_id=1_1 hero=1",
            $"stage/enter stage_id=1_3 hero={hero}",
            $"stage/clear/success level=1 stage_id=1_3 stage_floor=1 result=clear play_time=100 hero={hero}",
            $"stage/clear/success level=1 stage_id=1_3 stage_floor=2 result=clear play_time=60 hero={hero}",
            $"stage/clear/fail level=1 stage_id=1_3 stage_floor=1 result=fail play_time=5 hero={hero}",
            $"stage/giveup level=1 stage_id=1_3 stage_floor=1 play_time=5 hero={hero}",
        }));
    }

    [Test]
    public void It_tells_of_a_shop_once_and_not_for_each_thing_on_its_shelves()
    {
        player.Login();
        var gun = Data.Tables.FindRow<RowItem>(item => item is { ItemType: ItemType.FixedWeapon, ItemGrade: ItemGrade.S }).Id;
        foreach (var item in new[] { 9901, gun, 9902 })
            ACommonLog.ShopItemShown(hub, item, 30);
        player.Game.Step();
        ACommonLog.ShopItemShown(hub, 9901, 30);
        player.Game.Step();
        ACommonLog.ShopItemBought(hub, gun, 450);
        Assert.That(Read("shop/show").Select(log => log.Split("\"id\"").Length - 1), Is.EqualTo(new[] { 3, 1 }));
        Assert.That(Read("shop/buy").Single(), Is.EqualTo($"shop/buy stage_id=1_1 stage_floor=1 item_type=weapon_fixed item_id={gun} item_grade=S price=450"));
    }

    [Test]
    public void It_tells_who_plays_what_he_pays_and_how_his_currencies_change()
    {
        hub.LogCurrencyEarned(new CurrencyParam("WeaponTicket", 2, "Reward", ""));
        player.Login();
        TrackingEvents.LogInAppCurrency(hub, ItemIds.Cash, 30, "EnterDungeon");
        var product = Data.Tables.GetRows<RowStoreProduct>().First();
        hub.LogPurchase(new InAppPurchaseParam("XYZ", 9.99m, "9.99", product.Pid, "Gems", "T1", "secret"));
        hub.LogPurchase(new InAppPurchaseParam("KRW", 1500, "", "web", "Gems", "T2", "", "orvell"));
        Assert.That(Read(""), Is.EquivalentTo(new[]
        {
            $"access device_id={player.Game.Runtime.DeviceId} country={Region.TwoLetterCode} market=appstore app_version={player.Game.Runtime.Application.Version} os=i",
            "stage/enter stage_id=1_1 hero=1",
            "register country=" + Region.TwoLetterCode + " os=i market=appstore install_source=[]",
            "currency/weapon_ticket/incr reason=Reward amount=2 currency_type=weapon_ticket",
            "currency/cash/decr reason=EnterDungeon amount=30 currency_type=cash",
            $"{product.KRW} product_id={product.Pid} price=9.99 market=appstore product_name=Gems currency=XYZ amount=9.99"
                + " optional_data={\"price\":\"9.99\",\"price_amount_micros\":9990000,\"currency\":\"XYZ\"}",
            "1500 product_id=web price=1500.0 market=orvell product_name=Gems currency=KRW amount=1500.0"
                + " optional_data={\"price\":\"1500.0\",\"price_amount_micros\":1500000000,\"currency\":\"KRW\"}",
        }));
        Assert.That(wire.Collector.Arrivals.Single(arrival => arrival.Name == "1500").Id, Is.EqualTo("orvell-T2"), "told twice it counts once");
    }

    [Test]
    public void A_newcomer_is_told_of_also_when_the_game_ends_at_once()
    {
        player.Login();
        player.Game.Step(1);
        player.Dispose();
        Open();
        player.Login();
        Assert.That(Read("register"), Has.Count.EqualTo(1));
        player.Dispose();
        Open();
        player.Login();
        Assert.That(Read("register"), Has.Count.EqualTo(1), "and once");
    }

    [Test]
    public void Whoever_has_not_agreed_is_told_of_to_nobody()
    {
        player.Dispose();
        Open(hasAgreed: false);
        player.Login();
        Assert.That((Read("").Count, QelCommonLog.IsInitialized), Is.EqualTo((0, false)));
    }

    private void Open(bool hasAgreed = true)
    {
        QelCommonLog.Reset();
        player = new SavedPlayer(folder.Path);
        AnalyticsServices.Current = new AnalyticsServices();
        AgreementPrefs.SaveAgreement(hasAgreed, hasAgreed, optional: false);
        hub = player.Game.Place(new ATracking());
        player.Game.Framework.SetService<ITracker>(hub);
        hub.Register(player.Game.Place(new ATavrin()));
        player.Game.Place(new SaveReports());
        GameAssets.Register();   // runs need the templates of rooms
    }

    // Reads the logs with this name when they have arrived, without the fields that every log has.
    private List<string> Read(string name)
    {
        player.Game.Step(60);
        Assert.That(wire.Collector.Arrivals.SelectMany(arrival => arrival.Faults), Is.Empty);
        return [.. wire.Collector.Arrivals.Where(arrival => arrival.From == "" && arrival.Name.StartsWith(name, StringComparison.Ordinal) && arrival.Name != "playtime")
            .Select(arrival => string.Join(' ', arrival.Fields
                .TakeWhile(value => value.Key is not ("lid" or "weapon_moving"))
                .Select(value => $"{value.Key}={(value.Value is System.Text.Json.Nodes.JsonValue ? value.Value : value.Value?.ToJsonString())}")
                .Prepend(arrival.Name)))];
    }
}
