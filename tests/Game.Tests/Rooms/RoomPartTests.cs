using System.Numerics;
using Engine.Input;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;
using Game.Rooms;
using Game.Rooms.Breakables;
using Game.Rooms.Chests;
using Game.Rooms.Doors;
using Game.Rooms.Goals;
using Game.Rooms.Guides;
using Game.Rooms.Items;
using Game.Rooms.Shop;
using Game.Rooms.Traps;
using Game.UI.Common;
using Game.UI.Rooms;

namespace Game.Tests.Rooms;

/// <summary>Tests the things that stand in rooms. The practice room has one of each.</summary>
public sealed class RoomPartTests
{
    private PlayedRoom room = null!;

    [SetUp]
    public void Enter()
    {
        room = new PlayedRoom("practice-range", dungeonId: 1);
    }

    [TearDown]
    public void Leave() => room.Dispose();

    [Test]
    public void A_rock_shows_its_damage_and_drops_its_loot_once()
    {
        var rock = room.Game.FindAll<ADestructible>().First(thing => thing.hp == 800);
        var shown = new List<string>();
        foreach (var damage in new[] { 100, 200, 300, 1000, 1000 })
        {
            rock.Hit(new HitInfo { Damage = damage });
            shown.Add(new[] { rock.idle, rock.damaged, rock.deadly, rock.fragmentRoot }.Single(stage => stage.ActiveSelf).Name);
        }
        Assert.That(shown, Is.EqualTo(new[] { "Idle", "Damaged", "Deadly", "Pieces", "Pieces" }));
        Assert.That(rock.dropId, Is.Zero);
        Assert.That(rock.collider2D.Enabled, Is.False);
    }

    [Test]
    public void What_was_broken_stands_there_again_after_a_restart_and_is_empty()
    {
        var gold = DataBase.Current.Tables.FindRow<RowItemDrop>(row => row.ItemId == ItemIds.Gold && row.DropType == DropType.Must).Id;
        Assert.That((FindsLoot(), FindsLoot()), Is.EqualTo((true, false)));

        bool FindsLoot()
        {
            room.Restart();
            var rock = room.Game.FindAll<ADestructible>().First(thing => thing.hp == 800);
            rock.dropId = gold;
            rock.Hit(new HitInfo { Damage = 1000 });
            room.Game.Step(0.2);
            return room.Game.FindAll<AAcquireItem>().Count > 0;
        }
    }

    [Test]
    public void A_crate_breaks_when_the_hero_walks_into_it()
    {
        var crate = room.Game.FindAll<ADestructible>().First(thing => thing.hp == 1);
        room.PlaceHero(crate.Transform.Position + new Vector3(0, -1.5f, 0));
        room.Walk(Key.W, 1);
        Assert.That(crate.fragmentRoot.ActiveSelf);
    }

    [Test]
    public void A_gate_opens_for_the_hero_and_shuts_behind_him()
    {
        var gate = room.Game.Find<ABossDoor>()!;
        var (closed, place) = (gate.Entity.FindChild("Closed")!, gate.Transform.Position);
        Assert.That(closed.ActiveSelf);
        room.PlaceHero(place - new Vector3(0, 0.8f, 0));
        room.Game.Step(0.5);
        Assert.That(closed.ActiveSelf, Is.False);
        room.PlaceHero(place - new Vector3(0, 4, 0));
        room.Game.Step(0.5);
        Assert.That(closed.ActiveSelf);
    }

    [Test]
    public void A_keg_leaves_a_flame_that_burns_out()
    {
        var flame = room.Game.Find<AExplosable>()!.fragmentRoot.GetInChildren<AFragmentAnimator>(includeInactive: true)!;
        room.Game.Find<AExplosable>()!.Hit(new HitInfo { Damage = 1000 });
        room.Game.Step(2);
        Assert.That(flame.Entity.ActiveSelf && flame.animator.Enabled);
        room.Game.Step(2.5);
        Assert.That(flame.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void A_boot_is_kicked_aside_and_stops_nobody()
    {
        var boot = room.Game.Find<APropPhysic>()!;
        var (body, place) = (boot.rigidbody2D.Transform, boot.Transform.Position);
        room.PlaceHero(place - new Vector3(0, 1, 0));
        room.Walk(Key.W, 1);
        Assert.That(room.Hero.Transform.Position.Y, Is.GreaterThan(place.Y), "he has walked on");
        Assert.That(Vector3.Distance(body.Position, place), Is.GreaterThan(0.5f));
        Assert.That(Vector3.Distance(body.Position, boot.shadow!.Position), Is.LessThan(0.01f));
    }

    [Test]
    public void Whoever_is_caught_in_a_wall_comes_free()
    {
        var wall = Enumerable.Range(1, 100).Select(way => room.Hero.Transform.Position + new Vector3(0, way * 0.25f, 0)).First(IsWall);
        room.Hero.SetPhysicsPaused(true);   // otherwise the wall would push the hero out by itself
        room.PlaceHero(wall);
        Assert.That(IsWall(room.Hero.Transform.Position));
        room.Game.Step(1.5);
        Assert.That(IsWall(room.Hero.Transform.Position), Is.False);

        bool IsWall(Vector3 place) => room.Game.Runtime.Physics.OverlapPoint(new Vector2(place.X, place.Y), CollisionLayers.WallMask) != null;
    }

    [Test]
    public void Nothing_can_be_pushed_into_a_doorway()
    {
        var door = room.Game.FindAll<ADoor>().Single(one => one.GetDoorType() == DoorType.West);
        var body = room.Game.FindAll<ADestructible>().First(thing => thing.hp == 800).Entity.Get<Rigidbody>()!;
        body.Kind = BodyKind.Dynamic;
        body.Transform.Position = door.Transform.Position + new Vector3(3, 0, 0);
        for (var i = 0; i < 60; i++)
        {
            body.Velocity = new Vector2(-4, 0);
            room.Game.Step();
        }
        Assert.That(body.Transform.Position.X - door.Transform.Position.X, Is.InRange(1.7f, 2.5f));
    }

    [Test]
    public void A_keg_goes_off_a_moment_after_it_breaks_and_strikes_each_only_once()
    {
        var keg = room.Game.Find<AExplosable>()!;
        room.PlaceHero(keg.Transform.Position + new Vector3(0, -1, 0));
        room.Hero.NoDamage = false;
        var health = room.Hero.GetHp();
        keg.Hit(new HitInfo { Damage = 1000 });
        room.Game.Step(0.2);
        Assert.That(room.Hero.GetHp(), Is.EqualTo(health), "there is time to run");
        room.Game.Step(1);
        Assert.That(health - room.Hero.GetHp(), Is.EqualTo(keg.damage - room.Hero.GetDamageReduction()).Within(1));
    }

    [Test]
    public void A_keg_strikes_whoever_hovers_beside_it()
    {
        const int Bat = 204;
        var keg = room.Game.Find<AExplosable>()!;
        var place = keg.Transform.Position + Vector3.UnitX;
        var bat = room.Game.Framework.Take<AMonster>("Monster/bat")!;
        bat.SetUp(Bat, place).Forget();
        room.Game.Step(2);
        var health = bat.GetHp();
        keg.Hit(new HitInfo { Damage = 1000 });
        room.Game.RunUntil(() =>
        {
            bat.Transform.Position = place;
            return bat.GetHp() < health;
        }, 2);
    }

    [Test]
    public void Spikes_warn_before_they_hurt_and_stay_down_after_the_fight()
    {
        var spikes = room.Game.Find<ATrapSpike>()!;
        var health = room.Hero.GetHp();
        room.PlaceHero(spikes.Transform.Position);
        Assert.That(room.Hero.GetHp(), Is.EqualTo(health));
        room.Game.Step(1);
        Assert.That(room.Hero.GetHp(), Is.LessThan(health));

        room.PlaceHero(room.Mode.GetRoomRoot()!.GetStartPosition());
        room.Mode.ClearRoom();
        room.Game.Step(1);
        health = room.Hero.GetHp();
        room.PlaceHero(spikes.Transform.Position);
        room.Game.Step(1);
        Assert.That(room.Hero.GetHp(), Is.EqualTo(health));
    }

    [Test]
    public void A_saw_is_harmless_after_the_fight()
    {
        var saw = room.Game.Find<ATrapSaw>()!;
        room.Hero.NoDamage = false;
        Assert.That(Touch(), Is.Positive);
        room.Mode.ClearRoom();
        Assert.That(Touch(), Is.Zero);

        float Touch()
        {
            var health = room.Hero.GetHp();
            room.PlaceHero(saw.Transform.Position + new Vector3(0, -3, 0));
            room.PlaceHero(saw.Transform.Position);
            return health - room.Hero.GetHp();
        }
    }

    [Test]
    public void A_trap_fires_again_and_again_and_leaves_no_mark_when_it_rests()
    {
        room.Dispose();
        room = new PlayedRoom("mine-low-ceiling");
        var trap = room.Game.FindAll<ATrap>().First();
        room.Mode.StartRoom();
        room.Game.Step(10);
        room.Game.RunUntil(() => room.Game.FindAll<ADamage>().Exists(shot => shot.GetWeapon() == trap.weapon), 10);
        room.Game.RunUntil(() => room.Game.Find<AAim>() != null && room.Game.Find<ADamage>() == null, 10);
        room.Mode.ClearRoom();
        room.Game.Step(3);
        Assert.That(room.Game.FindAll<AAim>(), Is.Empty);
    }

    [TestCase("crypts-turnstile", Description = "from one wall to the other")]
    [TestCase("hollow-lily-pads", Description = "from what stands in the midst of the room")]
    public void The_arrows_of_traps_cross_the_room(string map)
    {
        room.Dispose();
        room = new PlayedRoom(map);
        room.Mode.StartRoom();
        var traps = room.Game.FindAll<ATrap>();
        Assert.That(traps, Is.Not.Empty);
        foreach (var trap in traps)
            room.Game.RunUntil(() => room.Game.FindAll<ADamage>().Exists(shot => shot.GetWeapon() == trap.weapon && shot.DistanceTo(trap) > 3), 5);
    }

    [Test]
    public void Traps_hurt_more_on_the_hard_way_and_with_each_floor_of_the_tower()
    {
        var easy = Scale();
        room.Stage.BuildStage(isHard: true);
        Assert.That(Scale(), Is.EqualTo(1.5 * easy).Within(2).And.Positive);
        DataBase.Current.StartRoguelikeRun();
        var first = Scale();
        DataBase.Current.GetDungeon().NextStage();
        Assert.That(Scale(), Is.GreaterThan(first).And.Positive);

        int Scale() => TrapDamage.Scale(room.Hero, 100_000);
    }

    [Test]
    public void A_chest_has_the_better_loot_the_better_the_gun_is()
    {
        var chest = room.Game.FindAll<ATreasureChest>(includeInactive: true).First();
        (chest.dropIdC, chest.dropIdB, chest.dropIdA, chest.dropIdS, chest.dropIdSS) = (1, 2, 3, 4, 0);
        foreach (var (grade, expected) in new[] { (ItemGrade.C, 1), (ItemGrade.B, 2), (ItemGrade.A, 3), (ItemGrade.S, 4), (ItemGrade.SS, 1) })
        {
            var gun = WeaponNewQueries.GetWeaponsByCategoryGrade(DataBase.Current.Tables, WeaponCategory.Fixed, grade).First();
            room.Mode.ChangeFixedWeapon(gun.Id, enforce: 0).Forget();
            room.Game.RunUntil(() => room.Hero.GetFixedWeapon()?.GetId() == gun.Id, 5);
            Assert.That(chest.GetDropId(), Is.EqualTo(expected), $"{grade}");
        }
    }

    [Test]
    public void A_chest_comes_down_after_the_fight_and_opens_once_it_stands()
    {
        var chest = room.Game.FindAll<ATreasureChest>(includeInactive: true).First(one => one is { keyId: 0, autoOpen: false, notRoomConditionChest: false, relicChest: false });
        room.Mode.StartRoom();
        room.Mode.ClearRoom();
        room.PlaceHero(chest.Transform.Position + new Vector3(0, 1.2f, 0));
        Assert.That(Seen(), Is.EqualTo((true, false)));
        room.Game.Step(1);
        Assert.That(Seen(), Is.EqualTo((false, true)));

        (bool IsInTheAir, bool IsOffered) Seen() => (chest.look.Transform.LocalPosition.Y > 1, room.Game.Find<UITreasureChest>()?.IsShown == true);
    }

    [Test]
    public void A_placed_item_waits_also_past_a_restart_and_does_not_come_back()
    {
        room.Mode.StartRoom();
        room.Game.Step(2);
        room.Mode.ClearRoom();
        room.Restart();
        var item = room.Game.FindAll<AAcquireItem>().Single(one => !one.IsDrop());
        var place = item.Transform.Position;
        room.PlaceHero(place);
        room.Game.Step(0.5);
        Assert.That(item.IsActive(), Is.False, "taken");
        room.Game.Find<AItemSpawner>()!.OnRoomStart();
        room.Game.Step(1);
        Assert.That(room.Game.FindAll<AAcquireItem>().Where(one => !one.IsDrop()), Is.Empty);
    }

    [Test]
    public void What_is_touched_on_the_way_out_is_gone_from_the_room_in_which_it_lay()
    {
        room.Mode.StartRoom();
        room.Game.Step(2);
        var item = room.Game.FindAll<AAcquireItem>().Single(one => !one.IsDrop());
        var record = room.Stage.GetItemSpawner().FindSpawnItem(item.SpawnerId);
        room.PlaceHero(item.Transform.Position);
        room.Mode.MoveThroughDoor(DoorType.West);
        room.Game.Step(0.5);
        Assert.That((item.IsActive(), record.IsTaken()), Is.EqualTo((false, true)));
    }

    [Test]
    public void What_does_not_fit_stays_where_it_lies_and_items_side_by_side_share_their_card()
    {
        var (records, place) = (DataBase.Current.GetDungeon().GetStage().GetItemSpawner(), room.Hero.Transform.Position);
        records.AddSpawnItem(77, ItemIds.Potion);
        Inventory.AddItem(ItemIds.Potion, 1);
        room.Mode.SpawnItem(77, ItemIds.Potion, 1, place, place);
        room.Game.Step(2);
        var potion = room.Game.FindAll<APickupItem>().Single();
        room.PlaceHero(potion.Transform.Position);
        room.Game.Find<UIPickupItem>()!.pickup.Click();
        Assert.That((potion.IsActive(), records.FindSpawnItem(77).IsTaken()), Is.EqualTo((true, false)), "one is in the bag already");

        room.Mode.PlaceItem(2102, 1, potion.Transform.Position + new Vector3(1, 0, 0), potion.Transform.Position + new Vector3(1, 0, 0), gun => gun.SkipDrop = true);
        var gun = room.Game.FindAll<APickupItem>().Single(item => item != potion);
        room.PlaceHero(gun.Transform.Position - new Vector3(0.5f, 0, 0));
        room.PlaceHero(gun.Transform.Position + new Vector3(0.4f, 0, 0));
        Assert.That(room.Game.Find<UIPickupItem>()!.IsShownAt(gun.uiNode));
        Inventory.RemoveItem(ItemIds.Potion, 1);
        room.PlaceHero(potion.Transform.Position - new Vector3(0.4f, 0, 0));
        room.Game.Find<UIPickupItem>()!.pickup.Click();
        Assert.That((potion.IsActive(), records.FindSpawnItem(77).IsTaken()), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_gun_is_sold_only_by_a_key_that_is_held([Values(Key.R, Key.X)] Key key, [Values(0.2, 0.6)] double seconds)
    {
        var place = room.Hero.Transform.Position + new Vector3(5, 0, 0);
        room.Mode.PlaceItem(2102, 1, place, place, gun => gun.SkipDrop = true);
        room.Game.Step(1);
        room.PlaceHero(place);
        room.Walk(key, seconds);
        room.Game.Step(0.1);
        Assert.That(room.Game.FindAll<APickupItem>(), Has.Count.EqualTo(key == Key.X && seconds > 0.5 ? 0 : 1));
    }

    [Test]
    public void A_door_that_leads_nowhere_leaves_the_others_open()
    {
        Assert.That(() => room.Mode.MoveThroughDoor(DoorType.North), Throws.Exception);
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(room.Stage.GetPosX());
    }

    [Test]
    public void Who_comes_into_a_doorway_from_the_side_leaves_as_well()
    {
        var (door, before) = (room.Game.FindAll<ADoor>().Single(one => one.GetDoorType() == DoorType.East), room.Stage.GetPosX());
        room.PlaceHero(door.Transform.Position + new Vector3(0.7f, 0, 0));
        room.Game.Step(0.1);
        Assert.That(room.Stage.GetPosX(), Is.EqualTo(before + 1));
    }

    [Test]
    public void Gold_jumps_out_and_flies_to_the_hero()
    {
        var before = Inventory.GetAmount(ItemIds.Gold);
        room.Mode.SpawnGold(7, room.Hero.Transform.Position + new Vector3(3, 0, 0), room.Hero.Transform.Position);
        Assert.That(room.Game.FindAll<AAcquireItem>(), Has.Count.EqualTo(6));
        Assert.That(room.Mode.HasAcquireItems());
        room.Game.Step(4);
        Assert.That(Inventory.GetAmount(ItemIds.Gold) - before, Is.EqualTo(7));
        Assert.That(room.Mode.HasAcquireItems(), Is.False);
    }

    [Test]
    public void Gold_reaches_a_hero_who_keeps_running()
    {
        room.Mode.SpawnGold(7, room.Hero.Transform.Position + new Vector3(1, 0, 0), room.Hero.Transform.Position);
        for (var turn = 0; turn < 8; turn++)
            room.Walk(turn % 2 == 0 ? Key.S : Key.W, 0.4);
        Assert.That(room.Mode.HasAcquireItems(), Is.False);
    }

    [Test]
    public void A_stall_sells_once_what_the_hero_does_not_carry()
    {
        room.Mode.ClearRoom();
        room.Game.Step(0.5);
        var item = room.Game.Find<AShopItem>()!;
        Assert.That(item.GetItemId(), Is.Not.EqualTo(room.Hero.GetFixedWeapon()!.GetId()));
        room.PlaceHero(room.Game.Find<AShopDisplay>()!.Transform.Position - new Vector3(0, 1, 0));
        var card = room.Game.Find<UIShopItem>()!;
        Inventory.AddItem(ItemIds.Gold, item.GetPrice() - 1 - Inventory.GetAmount(ItemIds.Gold));
        card.buy.Click();
        Assert.That((item.IsActive(), card.buy.LooksDisabled), Is.EqualTo((true, true)), "one coin short");
        Inventory.AddItem(ItemIds.Gold, 1);
        Assert.That(card.buy.LooksDisabled, Is.False);
        card.buy.Click();
        Assert.That(item.IsActive(), Is.False);
        Assert.That((Inventory.GetAmount(ItemIds.Gold), Count(RecordType.BuyShopItem)), Is.EqualTo((0, 1)));
        room.Game.Find<AShopDisplay>()!.Display();
        Assert.That(room.Game.Find<AShopItem>(), Is.Null);
    }

    [Test]
    public void No_two_stalls_of_a_shop_sell_the_same()
    {
        foreach (var id in Enumerable.Range(20, 6))
        {
            var stall = new Entity("Stall").Add(new AShopDisplay { id = id, shopIdC = 101 });
            room.Game.Runtime.Scenes.Persistent.Add(stall.Entity);
            stall.Display();
        }
        room.Game.Step();   // the lesson is reported at the end of the frame
        Assert.That(room.Game.FindAll<AShopItem>().Select(item => item.GetItemId()), Is.Unique.And.Exactly(6).Items);
    }

    [Test]
    public void The_health_station_heals_once_and_opens_the_way()
    {
        room.Dispose();
        room = new PlayedRoom("crypts-health");
        var station = room.Game.Find<AHealth>()!;
        room.Hero.NoDamage = false;
        room.Hero.Hit(new HitInfo { Damage = room.Hero.GetHp() * 0.2f });
        room.PlaceHero(station.Transform.Position - new Vector3(0, 0.8f, 0));
        room.Game.Find<UIHealth>()!.selectHealth.Click();
        Assert.That(room.Hero.GetHp() + room.Hero.GetShield(), Is.EqualTo(room.Hero.GetHpMax() * 1.3f).Within(1), "what is too much shields him");
        Assert.That(room.State, Is.EqualTo(RoomState.Finish));
        Assert.That(station.collider.Enabled, Is.False);
    }

    [Test]
    public void A_save_point_asks_again_whoever_said_no()
    {
        var point = room.Game.FindAll<ASave>(includeInactive: true).First();
        room.Mode.ClearRoom();
        room.PlaceHero(point.trigger.Transform.Position);
        var (button, question) = (room.Game.Find<UISave>()!.selectSave, room.Game.Framework.GetUIManager().FindPopup<UIPopupMessageBox>()!);
        button.Click();
        question.button_cancel.Click();
        Assert.That((question.IsOpen(), point.awake.ActiveSelf), Is.EqualTo((false, false)));
        button.Click();
        DataBase.Current.GetRecord().SetRecord(RecordType.Walk, 7);
        question.button_ok.Click();
        Assert.That((point.awake.ActiveSelf, new LocalSave().Read().record.Find(RecordType.Walk)?.record), Is.EqualTo((true, (int?)7)));
    }

    [Test]
    public void A_chest_without_its_key_takes_an_action_point_and_without_any_stays_shut()
    {
        var chest = room.Game.FindAll<ATreasureChest>(includeInactive: true).Single(one => one.keyId > 0);
        var points = DataBase.Current.GetLobby().GetActionPointData();
        DataBase.Current.GetLobby().GetInventory().RemoveItem(chest.keyId, 99);
        room.Mode.ClearRoom();
        Assert.That(chest.GetKeyItemId(), Is.EqualTo(ItemIds.ActionPoint));
        points.UseActionPoint(points.GetActionPoint());
        Assert.That(chest.CanOpen(), Is.False);
        points.AddActionPoint(2);
        room.PlaceHero(chest.Transform.Position + new Vector3(0, 1.2f, 0));   // the hero stands behind the chest, where he seems to touch the lid
        room.Game.Find<UITreasureChest>()!.Button1.open.Click();
        Assert.That(chest.GetState(), Is.EqualTo(ATreasureChest.State.Opened));
        Assert.That((points.GetActionPoint(), Count(RecordType.OpenChest), Count(RecordType.OpenKeyChest)), Is.EqualTo((1, 1, 1)));
    }

    [Test]
    public void An_arrow_shows_the_way_out_of_the_first_room_until_the_hero_is_there()
    {
        room.Dispose();
        room = new PlayedRoom("tutorial-1-landing");
        var exit = room.Game.Find<ATriggerIndicatorTarget>()!;
        exit.ActiveIndicator().Forget();
        room.Game.Step(1.2);
        var (arrow, way) = (exit.Entity.GetInChildren<AIndicator>()!, exit.Transform.Position - room.Hero.Transform.Position);
        Assert.That(arrow.Entity.ActiveInHierarchy);
        Assert.That(arrow.rotate.Angle, Is.EqualTo(MathF.Atan2(way.Y, way.X) * 180 / MathF.PI).Within(1));
        room.PlaceHero(exit.Transform.Position);
        Assert.That(arrow.Entity.ActiveInHierarchy, Is.False);
    }

    private static int Count(RecordType type) => DataBase.Current.GetRecord().GetRecord(type, 0);

    private static InventoryDataWrapper Inventory => DataBase.Current.GetDungeon().GetInventory();
}
