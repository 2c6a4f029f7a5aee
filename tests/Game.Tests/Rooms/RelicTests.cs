using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Rooms.Chests;
using Game.Rooms.Hazards;
using Game.Rooms.Items;
using Game.Rooms.Shop;
using Game.Rooms.Timing;
using Game.Tests.Fights;
using Game.UI.Rooms;

namespace Game.Tests.Rooms;

/// <summary>Tests what relics and the luck of the day improve besides hits: prices, loot, time and so on.</summary>
public sealed class RelicTests
{
    private PlayedRoom room = null!;

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    [SetUp]
    public void Enter() => room = new PlayedRoom("practice-range", dungeonId: 1);

    [TearDown]
    public void Leave() => room.Dispose();

    /// <param name="relic">the kind of relic that the hero wears</param>
    /// <param name="amount">the amount without any relic</param>
    /// <param name="luck">the luck from the wheel of fortune</param>
    [TestCase(RelicActionType.RecoveryHp, 0.1f)]
    [TestCase(RelicActionType.IncreaseGold, 1000, FortuneActionType.IncreaseGold)]
    [TestCase(RelicActionType.IncreaseTime, 1, FortuneActionType.IncreaseTime)]
    [TestCase(RelicActionType.ShopDiscount, -1, FortuneActionType.ShopDiscount)]
    public void What_relic_and_luck_improve_grows_by_their_share(RelicActionType relic, float amount, FortuneActionType? luck = null)
    {
        var before = Measure();
        var share = room.Hero.Wear(relic, 1) + (luck is { } action ? room.Hero.BeLucky(action) : 0);
        Assert.That(share, Is.Positive);
        Assert.That(Measure() - before, Is.EqualTo(share * amount).Within(0.02 * Math.Abs(share * amount)));

        float Measure()
        {
            var hero = room.Hero;
            Run.GetInventory().RemoveItem(ItemIds.Gold, int.MaxValue);
            hero.SetHealth(hero.GetHpMax() / 10, hero.GetHpMax(), 0);
            switch (relic)
            {
                case RelicActionType.RecoveryHp:
                    hero.Heal(0.1f);
                    return hero.GetHp() / hero.GetHpMax();
                case RelicActionType.IncreaseGold:
                    room.Mode.SpawnItem(0, ItemIds.Gold, 1000, hero.GetPosition(), hero.GetPosition());
                    room.Game.Step(3);
                    return Run.GetInventory().GetAmount(ItemIds.Gold);
                case RelicActionType.IncreaseTime:
                    var clock = room.Game.Place(new ATimer());
                    room.Game.Run(clock.RoomSetup());
                    return clock.time;
                default:
                    var row = DataBase.Current.Tables.GetRows<RowShop>().MaxBy(row => row.BuyPrice);
                    var stall = room.Game.Framework.Take<AShopItem>("Map/ShopItem")!;
                    stall.SetUp(0, row.Id, row.ItemId, default);
                    return (float)stall.GetPrice() / row.BuyPrice;
            }
        }
    }

    [TestCase(false)]
    [TestCase(true)]
    public void Chests_are_more_and_need_no_keys_for_whoever_has_the_relics(bool hasRelics)
    {
        var keyed = room.Game.FindAll<ATreasureChest>(includeInactive: true).Single(chest => chest.keyId > 0);
        var other = room.Game.FindAll<ATreasureChest>(includeInactive: true).First(chest => chest.keyId == 0);
        other.relicChest = true;
        if (hasRelics)
            room.Hero.Wear(RelicActionType.BonusChest, 5);
        room.Mode.ClearRoom();
        Assert.That(other.GetState(), Is.EqualTo(hasRelics ? ATreasureChest.State.Ready : ATreasureChest.State.Lock));
        if (hasRelics)
            room.Hero.Wear(RelicActionType.LockPick, 5);
        var keys = DataBase.Current.GetLobby().GetInventory();
        keys.AddItem(keyed.keyId, 1 - keys.GetAmount(keyed.keyId));
        room.PlaceHero(keyed.Transform.Position - new Vector3(0, 0.8f, 0));
        room.Game.Find<UITreasureChest>()!.Button1.open.Click();
        Assert.That((keyed.GetState(), keys.GetAmount(keyed.keyId)), Is.EqualTo((ATreasureChest.State.Opened, hasRelics ? 1 : 0)));
    }

    [Test]
    public void A_bomb_falls_on_a_room_and_spares_no_monster()
    {
        room.Hero.Wear(RelicActionType.Nuclear, 5);
        room.Mode.StartRoom();
        var (bomb, tries) = (room.Game.Find<ANuclear>()!, 0);
        while (!bomb.aim.ActiveSelf && tries++ < 20)
        {
            bomb.OnRoomStart();
            room.Game.Step(0.1);
        }
        room.Game.RunUntil(() => room.Game.FindAll<AMonster>().Exists(one => one.IsTargetable()), 5);
        var monsters = room.Game.FindAll<AMonster>().Where(one => one.IsTargetable()).ToList();
        foreach (var monster in monsters)
            monster.SetHealth(1e9f, 1e9f, 0);
        room.Game.Step(12);
        Assert.That(monsters.TrueForAll(monster => monster.State == MonsterState.Dead));
    }

    [TestCase(0)]
    [TestCase(5)]
    public void Gold_falls_out_of_whoever_is_hit(int relics)
    {
        room.Hero.Wear(RelicActionType.HitGold, relics);
        room.Mode.StartRoom();
        room.Game.RunUntil(() => room.Game.FindAll<AMonster>().Exists(one => one.IsTargetable()), 5);
        var coins = CountCoins();
        for (var i = 0; i < 3; i++)
            room.Game.FindAll<AMonster>().First(one => one.IsTargetable()).Hit(new HitInfo { Damage = 1 });
        Assert.That(CountCoins() - coins, Is.EqualTo(relics > 0 ? 3 : 0));

        int CountCoins() => room.Game.FindAll<AAcquireItem>().Count(item => item.GetItemId() == ItemIds.Gold);
    }
}
