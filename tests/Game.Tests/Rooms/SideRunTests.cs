using System.Numerics;
using Engine.Drawing;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Rooms;
using Game.Rooms.Chests;
using Game.Rooms.Goals;
using Game.Rooms.Guides;
using Game.UI.Battle;
using Game.UI.Common;
using Game.UI.Pages;
using Game.UI.Rooms;

namespace Game.Tests.Rooms;

public sealed class SideRunTests
{
    [Test]
    public void The_way_out_of_the_vault_stays_open_and_its_clock_stops_with_the_last_monster()
    {
        using var room = new PlayedRoom("runs-vault");
        room.Mode.StartRoom();
        room.Game.Step(3);
        Open(room, room.Game.FindAll<ATreasureChest>().Single(chest => chest.Id == 9));
        var steve = room.Game.FindAll<AMonster>().Single();
        Assert.That((room.State, steve.IsTargetable()), Is.EqualTo((RoomState.Finish, false)), "nobody shoots at the man with the clock");
        steve.AbleTarget(true);
        steve.Hit(new HitInfo { Damage = 1e9f, Direction = Vector3.UnitX });
        room.Game.Step(100);
        Assert.That((room.State, room.Game.FindAll<AClear>().Count), Is.EqualTo((RoomState.Finish, 1)));
        Assert.That((Count(RecordType.TimeOver), Count(RecordType.ClearRoom)), Is.EqualTo((0, 1)));
    }

    [TestCase("runs-vault", 721)]
    [TestCase("runs-vault", 722)]
    [TestCase("runs-tomb", 723)]
    [TestCase("runs-tomb", 724)]
    public void Whoever_follows_the_arrow_through_the_vault_opens_all_its_chests(string map, int dungeon)
    {
        using var room = new PlayedRoom(map, dungeon);
        room.Mode.StartRoom();
        room.Hero.SetNoDamage(100);
        var chests = room.Game.FindAll<ATreasureChest>().ToList();
        for (var closed = chests.Count; closed > 0; closed--)
        {
            Assert.That(room.State, Is.Not.EqualTo(RoomState.Finish), $"{closed} are closed");
            ATreasureChest? next = null;
            room.Game.RunUntil(() => (next = chests.Find(chest => chest.IsWayOut && room.IsArrowAt(chest))) != null, 10);
            Open(room, next!);
        }
        Assert.That(room.State, Is.EqualTo(RoomState.Finish));
        room.Mode.CollectAll();
        var (tables, found) = (DataBase.Current.Tables, DataBase.Current.GetDungeon().GetInventory());
        foreach (var drop in tables.FindQuickDungeon(dungeon).GetDropIds().SelectMany(id => ItemDropQueries.RollDrops(tables, id)).Where(drop => drop.Id != ItemIds.HeroCard))
            Assert.That(found.GetAmount(drop.Id), Is.AtLeast(drop.Amount), "what the door promises");
    }

    [Test]
    public void The_arrow_to_a_chest_stays_until_the_hero_is_offered_its_button()
    {
        using var room = new PlayedRoom("runs-vault");
        room.Mode.StartRoom();
        room.Hero.SetNoDamage(100);
        ATreasureChest? chest = null;
        room.Game.RunUntil(() => (chest = room.Game.FindAll<ATreasureChest>().Find(one => room.IsArrowAt(one))) != null, 10);
        for (var below = 2.2f; below > 1.2f; below -= 0.1f)
        {
            room.PlaceHero(chest!.Transform.Position - new Vector3(0, below, 0));
            Assert.That(room.Game.Find<UITreasureChest>() != null || room.Game.Find<AIndicator>()?.Entity.Get<SortingGroup>()!.Alpha > 0.2f, $"{below}");
        }
    }

    [TestCase("runs-sky", 701, 2)]
    [TestCase("runs-lake", 704, 5)]
    public void A_flight_brings_more_tickets_with_each_step(string map, int dungeon, int tickets)
    {
        using var room = new PlayedRoom(map, dungeon);
        room.Mode.StartRoom();
        room.KillAll();
        room.Mode.CollectAll();
        Assert.That(DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.GunTicket), Is.EqualTo(tickets));
    }

    [Test]
    public void A_lost_side_run_is_no_clear_but_keeps_what_it_has_brought()
    {
        using var room = new PlayedRoom("runs-sky");
        room.Mode.StartRoom();
        room.Game.Step(2);
        room.Mode.AddRunItem(ItemIds.GunTicket, 3);
        room.Hero.Dead();
        room.Game.RunUntil(() => room.Mode.GetCurrentPage() is PageDungeonResult, 10);
        room.Game.Step(1);
        Assert.That((Count(RecordType.ClearDungeon), Count(RecordType.PlayerDead)), Is.EqualTo((0, 1)));
        room.Game.Runtime.Application.SetFocus(false);
        var saved = new LocalSave().Read().dungeon!;
        Assert.That(saved.inventory.items.Single(item => item.id == ItemIds.GunTicket).amount, Is.EqualTo(3), "also when the game is closed now");
        room.Game.Runtime.Application.SetFocus(true);
        Assert.That((saved.isFailed, saved.isEnd, DataBase.Current.GetDungeon().IsEnd()), Is.EqualTo((false, true, true)), "whoever looks at another window does not begin it anew");
    }

    [TestCase("runs-sky", false, "ExitSideRun")]
    [TestCase("cake-candle-count", true, "ExitGame")]
    public void The_pause_promises_to_keep_a_run_where_quitting_does_so(string name, bool isKept, string question)
    {
        using var room = new PlayedRoom(name);
        room.Mode.StartRoom();
        var pause = room.Game.Framework.GetUIManager().FindPopup<UIPopupSettingDungeon>()!;
        pause.Open();
        pause.button_quit.Click();
        Assert.That(room.Game.Framework.GetUIManager().FindPopup<UIPopupMessageBox>()!.text_message.LabelKey, Is.EqualTo(question));
        DataBase.Current.SaveAndStop();
        Assert.That((pause.kept.ActiveSelf, new LocalSave().Read().dungeon!.isEnd), Is.EqualTo((isKept, !isKept)));
    }

    [Test]
    public void Whoever_fells_the_last_monster_in_the_last_moment_has_won()
    {
        using var room = new PlayedRoom("cake-candle-count");
        room.Hero.NoDamage = true;
        room.Mode.StartRoom();
        room.Game.Step(59.8);
        room.Game.FindAll<AMonster>().ForEach(monster => monster.Hit(new HitInfo { Damage = 1e9f }));
        room.Game.Step(3);
        Assert.That((Count(RecordType.TimeOver), room.State >= RoomState.Clear), Is.EqualTo((0, true)));
    }

    [Test]
    public void No_clock_counts_after_giving_up()
    {
        using var room = new PlayedRoom("cake-candle-count");
        room.Mode.StartRoom();
        room.Mode.GiveUpDungeon();
        room.Game.Step(90);
        Assert.That((Count(RecordType.GiveUpDungeon), Count(RecordType.TimeOver)), Is.EqualTo((1, 0)));
    }

    [Test]
    public void Whoever_stands_between_two_chests_always_has_a_button()
    {
        using var room = new PlayedRoom("runs-vault");
        var (left, right) = (Find(1), Find(2));
        var below = new Vector3(0, -0.7f, 0);
        room.PlaceHero(left.Transform.Position + below);
        room.PlaceHero(((left.Transform.Position + right.Transform.Position) / 2) + below);
        Assert.That(Bubble.IsShownAt(right.uiNode), "the one that he has come to last");
        room.PlaceHero(right.Transform.Position + below);
        Assert.That(Bubble.IsShownAt(right.uiNode), "leaving the other one takes nothing away");
        room.PlaceHero(((left.Transform.Position + right.Transform.Position) / 2) + below);
        room.PlaceHero(left.Transform.Position + below);
        Assert.That(Bubble.IsShownAt(left.uiNode));

        ATreasureChest Find(int id) => room.Game.FindAll<ATreasureChest>().Single(chest => chest.Id == id);
    }

    private static UITreasureChest Bubble => Framework.GetInstance()!.GetUIManager().FindObject<HUD>()!.treasureChestPrefab!;

    private static int Count(RecordType record) => DataBase.Current.GetRecord().GetRecord(record, 0);

    private static void Open(PlayedRoom room, ATreasureChest chest)
    {
        room.PlaceHero(chest.Transform.Position - new Vector3(0, 0.8f, 0));
        Bubble.Button1.open.Click();
        room.Game.Step(0.2);
    }
}
