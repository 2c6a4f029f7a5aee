using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Rooms;
using Game.Rooms.Items;
using Game.Rooms.Shop;
using Game.Tests.Data;
using Game.UI.Rooms;

namespace Game.Tests.Rooms;

/// <summary>Tests what the hero finds on his way, uses and pays with.</summary>
public sealed class RunItemTests
{
    private PlayedRoom room = null!;

    private static InventoryDataWrapper Bag => DataBase.Current.GetDungeon().GetInventory();

    private static InventoryDataWrapper AtHome => DataBase.Current.GetLobby().GetInventory();

    [SetUp]
    public void Enter() => room = new PlayedRoom("crypts-chest");

    [TearDown]
    public void Leave() => room.Dispose();

    [TestCase(0, ExpectedResult = "")]
    [TestCase(3, ExpectedResult = "1 1 1")]
    [TestCase(7, ExpectedResult = "1 1 1 1 1 2")]
    [TestCase(1000, ExpectedResult = "200 200 200 200 200")]
    public string Gold_comes_in_a_few_coins(int amount)
    {
        room.Mode.SpawnGold(amount, room.Hero.Transform.Position, room.Hero.Transform.Position);
        return string.Join(' ', room.Game.FindAll<AAcquireItem>().Select(coin => coin.Amount).Order());
    }

    [TestCase(0, 0, 1, true, 0, Description = "what costs nothing")]
    [TestCase(ItemIds.Gold, 5, 5, true, 0)]
    [TestCase(ItemIds.Gold, 4, 5, false, 4)]
    [TestCase(ItemIds.Potion, 0, 1, false, 0)]
    [TestCase(ItemIds.ChestKey, 2, 1, true, 1, Description = "keys lie at home")]
    [TestCase(ItemIds.ChestKey, 0, 1, false, 0)]
    public void Only_who_has_enough_can_pay(int item, int held, int price, bool isPaid, int left)
    {
        var (purse, spent) = (item == ItemIds.ChestKey ? AtHome : Bag, DataBase.Current.GetRecord().GetRecord(RecordType.SpendGold, 0));
        purse.RemoveItem(item, int.MaxValue);
        if (held > 0)
            purse.AddItem(item, held);
        Assert.That((room.Mode.UseItem(item, price), purse.GetAmount(item)), Is.EqualTo((isPaid, left)));
        Assert.That(DataBase.Current.GetRecord().GetRecord(RecordType.SpendGold, 0) - spent, Is.EqualTo(isPaid && item == ItemIds.Gold ? price : 0));
    }

    [Test]
    public void Grenades_that_come_together_are_all_kept()
    {
        var (stored, place) = (DataBase.Current.GetDungeon().GetHero().GetThrowWeapon(), room.Hero.Transform.Position + new Vector3(3, 0, 0));
        Assert.That(stored.IsEmpty());
        foreach (var count in (int[])[2, 3])
            room.Mode.SpawnItem(0, APlayer.GrenadeWeaponId, count, place, place);
        for (var step = 0; step < 10; step++)
            Wait.ForTime().Forget();   // uses up the time of this frame, so that no weapon is ready at once
        room.Mode.CollectAll();
        room.Game.RunUntil(() => room.Hero.GetThrowWeapon() != null, 5);
        Assert.That(stored.GetAmmo(), Is.EqualTo(5));
    }

    [Test]
    public void The_hero_throws_what_he_has_bought_and_finds_more_of_it_until_he_has_none()
    {
        const int Grenade = 3001, Hive = 3006, Dynamite = 3007, Shop = 303;
        room.Game.Run(room.Mode.ChangeThrowWeapon(Grenade, 2));
        Bag.AddItem(ItemIds.Gold, 1000);
        var stall = room.Mode.Take<AShopItem>("Map/ShopItem")!;
        DataBase.Current.GetDungeon().GetStage().GetShop().AddShopItem(1, Shop, Dynamite);
        stall.SetUp(1, Shop, Dynamite, room.Hero.Transform.Position);
        stall.Buy();
        room.Game.Step(1);
        Assert.That(InHand(), Is.EqualTo((Dynamite, 2 + 3)));
        Find(Hive);
        Assert.That(InHand(), Is.EqualTo((Dynamite, 2 + 3 + 1)));
        DataBase.Current.GetDungeon().GetHero().GetThrowWeapon().SetAmmo(0);
        Find(Hive, Grenade);
        Assert.That(InHand(), Is.EqualTo((Hive, 1 + 1)), "the others lay there before he had any");

        (int, int) InHand() => (room.Hero.GetThrowWeapon()!.GetId(), DataBase.Current.GetDungeon().GetHero().GetThrowWeapon().GetAmmo());

        void Find(params int[] grenades)
        {
            foreach (var grenade in grenades)
                room.Mode.SpawnItem(0, grenade, 1, room.Hero.Transform.Position, room.Hero.Transform.Position);
            room.Mode.CollectAll();
            room.Game.Step(1);
        }
    }

    [Test]
    public void Whoever_takes_two_guns_at_once_loses_none()
    {
        var (place, before) = (room.Hero.Transform.Position, room.Hero.GetFixedWeapon()!.GetId());
        int[] guns = [2104, 2105];
        foreach (var gun in guns)
            room.Mode.SpawnItem(0, gun, 1, place, place);
        room.Game.Step(1);
        var items = room.Game.FindAll<APickupItem>();
        for (var step = 0; step < 10; step++)
            Wait.ForTime().Forget();   // uses up the time of this frame, so that no weapon is ready at once
        foreach (var item in items)
            item.Pickup();
        room.Game.Step(2);
        var all = room.Game.FindAll<APickupItem>().Select(item => item.GetItemId()).Append(room.Hero.GetFixedWeapon()!.GetId());
        Assert.That(all, Is.EquivalentTo(guns.Append(before)));
    }

    [Test]
    public void A_potion_heals_a_third_and_is_kept_by_whoever_needs_none()
    {
        var health = room.Hero.MaxHealth();
        Bag.AddItem(ItemIds.Potion, 1);
        room.Mode.UsePotion();
        Assert.That(Bag.GetAmount(ItemIds.Potion), Is.EqualTo(1));
        room.Hero.SetHealth(health / 2, health, 0);
        room.Mode.UsePotion();
        Assert.That((Bag.GetAmount(ItemIds.Potion), DataBase.Current.GetRecord().GetRecord(RecordType.UsePotion, 0)), Is.EqualTo((0, 1)));
        Assert.That(room.Hero.GetHp() / health, Is.EqualTo(0.833).Within(0.001));
    }

    [Test]
    public void Nobody_is_healed_by_a_restart()
    {
        room.Hero.NoDamage = false;
        room.Hero.Hit(new HitInfo { Damage = room.Hero.GetHp() / 2 });
        var health = room.Hero.GetHp();
        room.Restart();
        Assert.That((room.Hero.GetHp(), health < room.Hero.MaxHealth()), Is.EqualTo((health, true)));
    }

    [TestCase(ItemType.FixedWeapon, ItemGrade.SS, RecordType.AcquireWeaponGradeSS)]
    [TestCase(ItemType.FixedWeapon, ItemGrade.S, RecordType.AcquireWeaponGradeS)]
    [TestCase(ItemType.FixedWeapon, ItemGrade.A, RecordType.AcquireWeaponGradeA)]
    [TestCase(ItemType.Equipment, ItemGrade.C, RecordType.AcquireEquipment)]
    public void What_is_found_counts(ItemType type, ItemGrade grade, RecordType record)
    {
        var item = DataBase.Current.Tables.FindRow<RowItem>(row => row.ItemType == type && row.ItemGrade == grade).Id;
        room.Mode.AddRunItem(item, 2);
        Assert.That((DataBase.Current.GetRecord().GetRecord(record, 0), Bag.GetAmount(item)), Is.EqualTo((2, 2)));
    }

    [Test]
    public void Energy_that_is_found_can_be_used_at_once()
    {
        var energy = DataBase.Current.GetLobby().GetActionPointData();
        var before = energy.GetActionPoint();
        room.Mode.AddRunItem(ItemIds.ActionPoint, 3);
        Assert.That((energy.GetActionPoint() - before, Bag.GetAmount(ItemIds.ActionPoint)), Is.EqualTo((3, 0)));
    }

    [Test]
    public void What_was_left_on_the_floor_lies_there_after_a_restart_until_somebody_takes_it()
    {
        const int Gun = 2104;
        var far = room.Hero.Transform.Position + new Vector3(3, 0, 0);
        room.Mode.SpawnItem(0, Gun, 1, far, far);
        for (var start = 1; start <= 2; start++)
        {
            room.Restart();
            Assert.That(room.Game.FindAll<APickupItem>().Select(item => item.GetItemId()), Is.EqualTo(new[] { Gun }), $"start {start}");
        }
        room.Game.FindAll<APickupItem>().Single().Pickup();
        room.Game.Step(0.5);
        var left = room.Game.FindAll<APickupItem>().Single().GetItemId();   // the gun that the hero had before lies there now
        room.Restart();
        Assert.That((room.Hero.GetFixedWeapon()!.GetId(), room.Game.FindAll<APickupItem>().Single().GetItemId()), Is.EqualTo((Gun, left)));
    }

    [Test]
    public void What_was_sold_or_taken_is_gone_after_a_restart([Values] bool isSold)
    {
        const int Gun = 2104;
        var place = room.Hero.Transform.Position;
        room.Mode.SpawnItem(0, Gun, 1, place, place);
        room.Game.Step(1);
        room.PlaceHero(room.Game.FindAll<APickupItem>().Single().Transform.Position);
        var card = room.Game.Find<UIPickupItem>()!;
        room.Mode.MoveThroughDoor(DoorType.West);
        room.Game.Step(0.01);
        room.Game.Tap(isSold ? card.sell : card.pickup);
        room.WaitForRoom(0);
        Assert.That(room.Game.FindAll<APickupItem>(), Has.Count.EqualTo(1), "too late");
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(1);
        room.Game.FindAll<APickupItem>().Single().Pickup();
        room.Game.Step(0.2);
        if (isSold)
            room.Game.FindAll<APickupItem>().Single().Sell();
        else
            room.Game.FindAll<APickupItem>().Single().Pickup();
        room.Game.Step(0.2);
        var left = room.Game.FindAll<APickupItem>().Select(item => item.GetItemId()).ToList();
        room.Restart();
        Assert.That(room.Game.FindAll<APickupItem>().Select(item => item.GetItemId()), Is.EqualTo(left));
    }

    [Test]
    public void What_an_update_has_taken_away_neither_lies_about_nor_is_for_sale()
    {
        const int Gone = 900_000;
        room.Dispose();
        room = new PlayedRoom("crypts-shop");
        var stage = CurrentSave.Data.dungeon!.stage;
        var stands = stage.shop.shopItemDatas.Count;
        stage.shop.shopItemDatas[0].itemId = Gone;
        room.Stage.GetItemSpawner().AddLoose(Gone);
        room.Restart();
        Assert.That((room.Game.FindAll<AShopItem>().Count, room.Game.FindAll<APickupItem>().Count), Is.EqualTo((stands - 1, 0)));
    }

    [Test]
    public void What_was_laid_down_before_a_stage_lies_there_after_a_restart()
    {
        const int Gun = 2104;
        room.Mode.NextStage().Forget();
        room.Game.RunUntil(() => !room.Stage.HasMap() && room.Game.Framework.GetCurrentMode() is DungeonMode { IsOver: false, Player.IsLocked: false } mode && mode.GetRoomRoot() != null, 20);
        room.Game.Step(1);
        var far = room.Hero.Transform.Position + new Vector3(1, 0, 0);
        room.Mode.SpawnItem(0, Gun, 1, far, far);
        room.Restart();
        Assert.That(room.Game.FindAll<APickupItem>().Select(item => item.GetItemId()), Is.EqualTo(new[] { Gun }));
    }

    [TestCase(2104)]
    [TestCase(1102)]
    public void A_weapon_on_the_floor_changes_places_with_the_carried_one_which_can_be_sold(int found)
    {
        var slot = found == 1102 ? APlayer.MovingWeaponIndex : APlayer.FixedWeaponIndex;
        var (carried, magazine) = (room.Hero.GetWeapon(slot)!.GetId(), room.Hero.GetWeapon(slot)!.GetMagazine());
        var (rounds, size) = (magazine.SetRounds(1), magazine.GetSize());
        var far = room.Hero.Transform.Position + new Vector3(3, 0, 0);
        room.Mode.PlaceItem(found, 1, far, far, item => item.SkipDrop = true);
        room.Game.FindAll<APickupItem>().Single().Pickup();
        room.Game.Step(0.5);
        var left = room.Game.FindAll<APickupItem>().Single();
        Assert.That((room.Hero.GetWeapon(slot)!.GetId(), left.GetItemId()), Is.EqualTo((found, carried)));
        Assert.That((left.Ammo, left.InventoryAmmo), Is.EqualTo((rounds, size)), "its card tells how full it is");

        left.Sell();
        Assert.That(room.Game.FindAll<AAcquireItem>().Sum(coin => coin.Amount), Is.EqualTo(DataBase.Current.Tables.FindItem(carried).SellPrice));
        Assert.That(room.Game.FindAll<APickupItem>(), Is.Empty);
    }

    [Test]
    public void Loot_holds_no_gun_that_the_hero_carries_or_has_still_to_earn()
    {
        const int Loot = 1_000_000;
        const int FirstGun = 2101;   // the only gun of a new player
        var store = (TableStore)DataBase.Current.Tables;
        store.Append(new[] { FirstGun, 2104 }.Select((gun, place) => new RowItemDrop
        {
            Id = Loot,
            ChanceId = place,
            DropType = DropType.Chance,
            Chance = 1,
            ItemId = gun,
            AmountMin = 1,
            AmountMax = 1,
            Split = 1,
        }).ToList());
        ItemDropQueries.BuildDropGroups(store);
        Assert.That(Drop(), Is.Empty);
        room.Game.Run(room.Mode.ChangeFixedWeapon(2102, enforce: 0));
        Assert.That(Drop(), Is.EqualTo(new[] { FirstGun }));

        IEnumerable<int> Drop()
        {
            room.Game.Run(room.Mode.OnDropItems(Loot, room.Hero.Transform.Position, room.Hero.Transform.Position));
            return room.Game.FindAll<APickupItem>().Select(item => item.GetItemId());
        }
    }

    [Test]
    public void Whatever_is_saved_holds_the_coins_that_are_still_in_the_air()
    {
        var (gold, place) = (Bag.GetAmount(ItemIds.Gold), room.Hero.Transform.Position + new Vector3(3, 0, 0));
        room.Mode.SpawnGold(100, place, place);
        DataBase.Current.SaveNow();   // the game also saves after a purchase, and the power may go right after that
        Assert.That(Bag.GetAmount(ItemIds.Gold) - gold, Is.EqualTo(100));
    }

    [Test]
    public void Loot_on_its_way_to_the_hero_comes_along_into_the_next_stage()
    {
        const int Loot = 1_000_001;
        int[] kinds = [ItemIds.Gold, ItemIds.GunTicket, ItemIds.Scrap, ItemIds.Plans, ItemIds.CrystalKey];
        var store = (TableStore)DataBase.Current.Tables;
        store.Append(kinds.Select((item, place) => new RowItemDrop
        {
            Id = Loot,
            ChanceId = place,
            DropType = DropType.Must,
            ItemId = item,
            AmountMin = 7,
            AmountMax = 7,
            Split = 1,
        }).ToList());
        ItemDropQueries.BuildDropGroups(store);
        var before = kinds.Select(Bag.GetAmount).ToList();
        var place = room.Hero.Transform.Position;
        room.Mode.DropItems(Loot, place, place);
        room.Mode.NextStage().Forget();
        room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode() is DungeonMode { IsOver: false, Player: not null }, 20);
        Assert.That(kinds.Select(Bag.GetAmount).Zip(before, (now, then) => now - then), Is.All.EqualTo(7));
    }
}
