using Game.Play;
using Game.Services.Purchases;
using Game.Tests.Data;

namespace Game.Tests.Services;

/// <summary>A player who has paid must get his goods exactly once, whatever goes wrong on the way.</summary>
public sealed class PurchaseServiceTests
{
    private const string Gems100 = "com.ambergate.kova.cash1";
    private const string AdFree = "com.ambergate.kova.adfree";

    private readonly Home mode = new();
    private TemporaryFolder folder = null!;
    private SavedPlayer player = null!;
    private Till till = null!;
    private InApp shop = null!;

    private int Gems => player.Items.GetAmount(ItemIds.Cash);

    [SetUp]
    public void Open()
    {
        folder = new TemporaryFolder();
        till = new Till();
        Start();
    }

    [TearDown]
    public void Close()
    {
        player.Dispose();
        folder.Dispose();
    }

    [Test]
    public void A_paid_order_waits_for_somebody_who_can_give_it()
    {
        var before = Gems;
        Assert.That((shop.Purchase(Gems100), shop.Purchase(Gems100)), Is.EqualTo((true, false)), "one at a time");
        player.Game.Step(1);
        Restart();
        Assert.That((Gems - before, till.Orders.Count), Is.EqualTo((0, 1)));

        shop.AddPurchaseConfirmedListener(_ => throw new InvalidOperationException("no room"));
        player.Game.Step(1);
        player.Game.ExpectError("could not be given");
        Restart();
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        player.Game.Step(1);
        Assert.That((Gems - before, till.Orders.Count), Is.EqualTo((200, 0)), "with the bonus of the first time");
    }

    [Test]
    public void An_order_stays_open_until_the_disk_has_its_goods()
    {
        var profiles = Path.Combine(folder.Path, "profiles");
        player.Dispose();
        Directory.Delete(profiles, recursive: true);
        File.WriteAllText(profiles, "no folder");   // a file in place of the folder makes saving fail, while the cloud still works
        Start();
        player.CompareCopies();
        var before = Gems;
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        shop.Purchase(Gems100);
        player.Game.Step(5);
        player.Game.ExpectError("cannot be written");
        Assert.That((Gems - before, player.DataBase.IsInCloud, till.Orders.Count), Is.EqualTo((200, true, 1)));
        File.Delete(profiles);
        player.Game.Step(5);
        Assert.That(till.Orders, Is.Empty);
    }

    [Test]
    public void An_order_that_the_store_reports_again_is_not_given_again()
    {
        till.IsForgetful = true;
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        shop.Purchase(Gems100);
        player.Game.Step(1);
        var after = Gems;
        Restart();
        till.IsForgetful = false;
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        player.Game.Step(1);
        Assert.That((Gems, till.Orders.Count), Is.EqualTo((after, 0)));
    }

    [Test]
    public void An_order_that_the_store_does_not_close_holds_up_no_other()
    {
        till.Orders.AddRange([new PurchaseOrder("stuck", Gems100), new PurchaseOrder("good", Gems100)]);
        till.Stuck = "stuck";
        player.CompareCopies();
        var before = Gems;
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        player.Game.Step(5);
        player.Game.ExpectError("no answer");
        Assert.That((Gems - before, till.Orders.Single().Id), Is.EqualTo((300, "stuck")));
    }

    [Test]
    public void Who_does_not_pay_gets_nothing_and_can_try_again()
    {
        till.IsPaid = false;
        var waits = new List<bool>();
        shop.AddWaitingListener(waits.Add);
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        var before = Gems;
        Assert.That((shop.Purchase(Gems100), shop.Purchase("no such thing")), Is.EqualTo((true, false)));
        player.Game.Step(1);
        Assert.That((Gems, shop.Purchase(Gems100)), Is.EqualTo((before, true)));
        player.Game.Step(1);
        Assert.That(waits, Is.EqualTo(new[] { true, false, true, false }));
    }

    [Test]
    public void A_store_that_breaks_off_is_told_to_the_player()
    {
        till.IsBroken = true;
        var failures = 0;
        shop.Failed += () => failures++;
        shop.Purchase(Gems100);
        player.Game.Step(1);
        player.Game.ExpectError("no connection");
        Assert.That(failures, Is.EqualTo(1));
    }

    [Test]
    public void A_new_save_is_spared_advertisements_that_were_paid_off()
    {
        till.Owned.Add(AdFree);
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        player.Game.Step(1);
        Assert.That(player.DataBase.GetStore().GetStoreVIP().IsLifeTimeAdFree());
    }

    [Test]
    public void What_was_paid_for_is_there_whichever_save_the_player_goes_on_with([Values] bool isGivenBefore, [Values] bool keepsLocal)
    {
        player.Cloud.Connection.IsCut = true;
        player.Play(1);
        player.Dispose();
        using (var other = new SavedPlayer(folder.Path, "other"))
        {
            other.Login();
            other.CompareCopies();
            other.Play(2);
        }
        Start(refusals: isGivenBefore ? 1 : 0);   // a copy in the cloud that cannot be read must not delay the goods
        var before = Gems;
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        shop.Purchase(Gems100);
        player.Game.Step(5);
        Assert.That((Gems - before, till.Orders.Count), Is.EqualTo((isGivenBefore ? 200 : 0, 1)));

        player.Game.Run(player.DataBase.CheckCloudData(() => { }));
        if (keepsLocal)
            player.DataBase.KeepLocalSave();
        else
            player.DataBase.AdoptCloudSave();
        player.Game.Run(player.DataBase.Load());
        player.Game.Step(5);
        Assert.That((Gems - before, till.Orders.Count, player.Progress), Is.EqualTo((200, 0, keepsLocal ? 1 : 2)));
    }

    [Test]
    public void What_was_paid_for_waits_for_the_next_start_when_another_device_plays()
    {
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        player.LoseSession();
        var before = Gems;
        shop.Purchase(Gems100);
        player.Game.Step(5);
        Assert.That((Gems - before, till.Orders.Count), Is.EqualTo((0, 1)));
        Restart();
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        player.CompareCopies();
        player.Game.Step(5);
        Assert.That((Gems - before, till.Orders.Count), Is.EqualTo((200, 0)));
    }

    [Test]
    public void What_was_bought_with_one_account_does_not_come_again_with_another()
    {
        player.CompareCopies();
        shop.AddPurchaseConfirmedListener(mode.OnPurchaseConfirmed);
        var before = Gems;
        player.Cloud.Connection.IsCut = true;
        shop.Purchase(Gems100);
        player.Game.Step(2);
        Assert.That((Gems - before, till.Orders.Count), Is.EqualTo((200, 1)), "the cloud does not have it yet");
        player.Cloud.Connection.IsCut = false;
        player.SwitchTo("other");
        player.CompareCopies();
        shop.Restore();
        player.Game.Step(5);
        Assert.That((Gems - before, till.Orders.Count), Is.EqualTo((0, 1)));
        player.SwitchTo(null);
        player.CompareCopies();
        player.Play(1);
        shop.Restore();
        player.Game.Step(5);
        Assert.That((Gems - before, till.Orders.Count), Is.EqualTo((200, 0)));
    }

    [Test]
    public void Without_a_store_nothing_can_be_bought()
    {
        var empty = player.Game.Place(new InApp(null));
        player.Game.Run(empty.Initialize());
        Assert.That((empty.IsReady(), empty.Purchase(Gems100), empty.GetPriceText(Gems100)), Is.EqualTo((false, false, "$1.00")), "the table's price");
        Assert.That(shop.GetPriceText(Gems100), Is.EqualTo("₩1,300"), "that of the player's country");
    }

    private void Start(int refusals = 0)
    {
        player = new SavedPlayer(folder.Path);
        player.Login(refusals);
        shop = player.Game.Place(new InApp(till));
        player.Game.Run(shop.Initialize());
    }

    private void Restart()
    {
        player.Dispose();
        Start();
        player.CompareCopies();
    }

    private sealed class Home : PlayMode;
}
