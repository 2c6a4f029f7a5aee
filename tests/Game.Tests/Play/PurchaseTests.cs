using Game.Play;
using Game.Play.Purchases;
using Game.Tests.Data;

namespace Game.Tests.Play;

/// <summary>Tests what each paid product brings.</summary>
public sealed class PurchaseTests : NewPlayerTests
{
    private const string Shop = "com.ambergate.kova.";

    private Counter mode = null!;

    [SetUp]
    public void Start() => mode = new Counter();

    [Test]
    public void The_first_purchase_brings_extra_and_each_later_one_its_own()
    {
        var before = Inventory.GetAmount(ItemIds.Cash);
        var shelf = Game.PlaceView(new Shelf());
        Player.Play(3);
        mode.OnPurchaseConfirmed(Shop + "cash1");
        Game.Step(1);
        Assert.That(Player.ReadBackup(), Is.EqualTo(3), "the cloud keeps a second copy of what was paid for");
        Assert.That(shelf.ToldAt - before, Is.EqualTo(200), "what shows it is told when it is there");
        Assert.That(Inventory.GetAmount(ItemIds.Cash) - before, Is.EqualTo(200), "the gems, and as many for the first time");
        Assert.That(Save.GetRecord().GetRecord(RecordType.PayedCash, 0), Is.EqualTo(100), "the others are a present");
        Assert.That(mode.Given, Does.Contain((ItemIds.GunTicket, 10)), "the gift for the very first purchase");
        Assert.That(Save.GetStore().GetStoreBank().GetAmount(), Is.Zero, "what is bought does not fill the bank");

        mode.Given.Clear();
        mode.OnPurchaseConfirmed(Shop + "cash1");
        Assert.That(mode.Given, Is.EqualTo(new[] { (ItemIds.Cash, 100) }));
        Assert.That(mode.BankAccrual, "what is won does again");
    }

    [Test]
    public void A_package_brings_all_that_is_in_it_and_the_player_sees_what_came()
    {
        List<(int, int)> seen = [];
        mode.Purchased += drops => seen = [.. drops.Select(drop => (drop.Id, drop.Amount))];
        foreach (var package in Save.Tables.GetRows<RowStorePackageItem>().ToList())
        {
            mode.Given.Clear();
            mode.OnPurchaseConfirmed(package.Pid);
            Assert.That(ItemDropQueries.RollDrops(Save.Tables, package.Drop).Select(drop => (drop.Id, drop.Amount)), Is.Not.Empty.And.SubsetOf(mode.Given), package.Pid);
            Assert.That(seen, Is.EqualTo(mode.Given), package.Pid);
        }
    }

    [Test]
    public void Whoever_is_asked_to_pay_reads_for_what()
    {
        var tables = Save.Tables;
        Assert.That(tables.GetRows<RowStoreProduct>().Where(row => row.KRW > 0 && !tables.GetRows<RowText>().Any(text => text.Key == ProductNames.FindKey(tables, row.Pid))), Is.Empty);
    }

    [Test]
    public void Every_fifth_repeated_package_brings_a_reward()
    {
        mode.OnPurchaseConfirmed(Shop + "daily1");
        for (var i = 2; i <= 5; i++)
        {
            mode.Given.Clear();
            mode.OnPurchaseConfirmed(Shop + "daily1");
            Assert.That(mode.Given.Count > 3, Is.EqualTo(i == 5), $"purchase {i}");
        }
    }

    [Test]
    public void A_second_pass_withholds_nothing_of_the_first()
    {
        mode.OnPurchaseConfirmed(Shop + "vip1");
        LetPass(TimeSpan.FromDays(1));
        mode.Given.Clear();
        foreach (var pass in new[] { "vipp", "vips" })
            mode.OnPurchaseConfirmed(Shop + pass);
        Assert.That(mode.Given, Is.EqualTo(new[] { (ItemIds.Cash, 30), (ItemIds.CrystalKey, 1), (ItemIds.GunTicket, 1) }), "the gems of the day, once");
    }

    [Test]
    public void Things_are_kept_as_their_kind_is()
    {
        var equipment = Save.Tables.GetRows<RowItem>().First(row => row.ItemType == ItemType.Equipment).Id;
        var entries = Inventory.GetEquipmentItems().Count();
        mode.AddItem(equipment, 3);
        Assert.That(Inventory.GetEquipmentItems().Count() - entries, Is.EqualTo(3), "each piece is one of its own");
        mode.AddItem(ItemIds.Cash, 40);
        Assert.That(Save.GetStore().GetStoreBank().GetAmount(), Is.EqualTo(40));
    }

    private sealed class Counter : PlayMode
    {
        public List<(int Id, int Amount)> Given { get; } = [];

        public override void AddItem(int itemId, int amount)
        {
            Given.Add((itemId, amount));
            base.AddItem(itemId, amount);
        }
    }

    private sealed class Shelf : UIPage, IShowsPurchases
    {
        public int ToldAt { get; private set; }

        public void RefreshPurchases() => ToldAt = DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Cash);
    }
}
