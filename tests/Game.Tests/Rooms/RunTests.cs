using System.Numerics;
using Engine.Input;
using Engine.Maps;
using Engine.Physics;
using Engine.UI;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;
using Game.Rooms;
using Game.Rooms.Chests;
using Game.Rooms.Doors;
using Game.Rooms.Goals;
using Game.Rooms.Guides;
using Game.Rooms.People;
using Game.Rooms.Traps;
using Game.Tests.Fights;
using Game.UI.Battle;
using Game.UI.Battle.Quests;
using Game.UI.Common;
using Game.UI.Results;
using Game.UI.Rooms;

namespace Game.Tests.Rooms;

public sealed class RunTests
{
    [Test]
    public void A_fight_begins_behind_the_hero_and_ends_with_the_last_monster()
    {
        using var room = new PlayedRoom("crypts-moat");
        var west = FindDoor(room, DoorType.West);
        Assert.That(room.Mode.GetRoomState(), Is.EqualTo(RoomState.Ready));
        Assert.That(Vector3.Distance(room.Hero.Transform.Position, west.GetEnterPosition()), Is.LessThan(0.3f));

        room.PlaceHero(west.Transform.Position + new Vector3(1.9f, 0, 0));
        Assert.That(room.Mode.GetRoomState(), Is.EqualTo(RoomState.Start));
        Assert.That(room.Mode.GetLiveMonsterCount(), Is.GreaterThan(1), "they count before they are seen");
        room.PlaceHero(west.Transform.Position);
        Assert.That(room.Stage.GetPosX(), Is.EqualTo(1), "the door is shut");

        room.PlaceHero(room.Mode.GetRoomRoot()!.GetStartPosition());
        room.KillAll();
        room.Game.Step(1);
        Assert.That(room.State, Is.EqualTo(RoomState.Finish), "the hero stands in the finish area");
        room.PlaceHero(west.Transform.Position);
        room.WaitForRoom(0);
    }

    [Test]
    public void The_blow_that_ends_a_fight_has_its_moment_and_no_other()
    {
        using var room = new PlayedRoom("crypts-moat");
        var slow = new HashSet<bool>();
        room.Mode.StartRoom();
        room.Game.RunUntil(() =>
        {
            if (room.Game.Runtime.Clock.TimeScale < 1)
                slow.Add(room.Mode.IsFightWon);
            room.Game.FindAll<AMonster>().Find(monster => monster.IsTargetable())?.Hit(new HitInfo { Damage = 1e9f });
            return room.State is RoomState.Clear or RoomState.Finish;
        }, 120);
        Assert.That(slow, Is.EqualTo(new[] { true }));
    }

    [TestCase(true, ExpectedResult = true)]
    [TestCase(false, ExpectedResult = false)]
    public bool A_shot_that_outlives_the_last_monster_beats_nobody(bool isLast)
    {
        using var room = new PlayedRoom("crypts-moat");
        room.Mode.StartRoom();
        room.Game.RunUntil(() =>
        {
            var ready = room.Game.FindAll<AMonster>().FindAll(monster => monster.IsTargetable());
            ready.Skip(isLast ? 0 : 1).ToList().ForEach(monster => monster.Hit(new HitInfo { Damage = 1e9f }));
            return room.Mode.IsFightWon || (!isLast && ready.Count == 1);
        }, 60);
        room.Game.Step(0.5);
        room.Hero.Hit(new HitInfo { Damage = 1e9f });
        return !room.Hero.IsDead();
    }

    [Test]
    public void A_boss_who_falls_after_the_hero_is_not_there_at_the_next_try()
    {
        using var room = new PlayedRoom("crypts-boss");
        room.Mode.StartRoom();
        room.Game.RunUntil(() => room.Game.FindAll<AMonster>().Exists(monster => monster.IsBoss() && monster.IsTargetable()), 20);
        room.Hero.NoDamage = false;
        room.Hero.Hit(new HitInfo { Damage = 1e9f });
        room.Game.Step(3);
        room.Game.FindAll<AMonster>().ForEach(monster => monster.Hit(new HitInfo { Damage = 1e9f }));
        room.Mode.RetryDungeon();
        room.Game.Step(3);
        room.WaitForRoom(room.Stage.GetPosX());
        Assert.That((room.State, room.Hero.IsDead(), room.Mode.GetLiveMonsterCount()), Is.EqualTo((RoomState.Clear, false, 0)));
    }

    [Test]
    public void A_fight_that_is_won_stays_so_when_the_power_goes_a_moment_later()
    {
        using var room = new PlayedRoom("crypts-moat");
        room.Mode.StartRoom();
        room.KillAll();
        room.Game.Step(3);
        var stored = new DungeonDataWrapper(new LocalSave().Read().dungeon);
        Assert.That(stored.GetStage().GetCurrentRoom().GetRoomState(), Is.EqualTo(room.State));
        Assert.That(stored.GetInventory().GetAmount(ItemIds.Gold), Is.EqualTo(DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold)).And.Positive);
    }

    [Test]
    public void Who_falls_in_a_fight_hears_why_before_he_sees_his_result()
    {
        using var room = new PlayedRoom("crypts-moat");
        room.Mode.StartRoom();
        room.Game.Step(0.5);
        DataBase.Current.GetTutorial().Uncomplete(Lesson.Defeat);
        room.Hero.NoDamage = false;
        room.Hero.Dead();
        room.Mode.TeachOnce(10);
        room.Game.Step(3);
        var (lesson, result) = (room.Game.Framework.GetUIManager().FindObject<UITutorial>()!, room.Game.Framework.GetUIManager().FindPage<UIPageDungeonReward>()!);
        Assert.That((lesson.IsTutorialShowing(), result.IsLive), Is.EqualTo((true, false)));
        for (var i = 0; i < 10; i++)
        {
            lesson.dialogue.OnTap();
            room.Game.Step(0.1);
        }
        room.Game.Step(3);
        Assert.That((lesson.IsTutorialShowing(), result.IsLive), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_boss_is_announced_until_his_fight_begins([Values] bool givesUp)
    {
        using var room = new PlayedRoom("crypts-boss");
        var (title, bar) = (Find<UIBossTitle>(), Find<UIBossHpBar>());
        room.Mode.StartRoom();
        room.Game.RunUntil(() => title.IsLive, 5);
        Assert.That((title.nameText.Content, bar.IsLive), Is.EqualTo((RowText.GetText("MonsterName_191"), false)));
        if (givesUp)
            room.Mode.GiveUpDungeon();
        room.Game.RunUntil(() => givesUp ? room.Game.Framework.GetUIManager().FindPage<UIPageDungeonReward>()!.IsLive : bar.IsLive, 10);
        room.Game.Step(0.5);
        Assert.That((title.IsLive, bar.IsLive), Is.EqualTo((false, !givesUp)));

        T Find<T>()
            where T : UIObject => room.Game.Framework.GetUIManager().FindObject<T>()!;
    }

    [Test]
    public void Two_bosses_are_announced_together_and_each_has_a_bar()
    {
        using var room = new PlayedRoom("sundae-pad", 58);
        var ui = room.Game.Framework.GetUIManager();
        var (title, bars) = (ui.FindObject<UIBossTitle>()!, ui.FindObjects<UIBossHpBar>().ToList());
        List<AMonster> FindLive() => room.Game.FindAll<AMonster>().FindAll(monster => monster.IsActive() && monster.GetHp() > 0);
        room.Mode.StartRoom();
        room.Game.RunUntil(() =>
        {
            FindLive().Where(monster => !monster.IsBoss() && monster.IsTargetable()).ToList().ForEach(Kill);
            return title.IsLive;
        }, 120);
        room.Game.Step(0.1);
        Assert.That(title.nameText.Content, Is.EqualTo($"{RowText.GetText("MonsterName_1191")} & {RowText.GetText("MonsterName_1291")}"));
        room.Game.RunUntil(() => bars.TrueForAll(bar => bar.IsLive), 10);
        Assert.That(bars.Select(bar => bar.textName.Content), Is.Unique);

        Kill(FindLive().First(monster => monster.IsBoss()));
        Assert.That(bars.Select(bar => bar.IsLive), Is.EquivalentTo(new[] { true, false }));
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.LessThan(1), "his end has its moment, although the other one fights on");

        static void Kill(AMonster monster) => monster.Hit(new HitInfo { Damage = 1e9f, HitPoint = monster.GetPosition(), Direction = Vector3.UnitX });
    }

    [Test]
    public void A_fight_waits_when_the_game_pad_in_use_is_gone()
    {
        using var room = new PlayedRoom("crypts-moat");
        var input = room.Game.Runtime.Input;
        room.Mode.StartRoom();
        input.LosePad();
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.EqualTo(1), "he plays with the mouse");
        input.Pad.Set(PadButton.Up, true);
        room.Game.Step();
        input.LosePad();
        Assert.That((room.Game.Runtime.Clock.TimeScale, input.LastUsed), Is.EqualTo((0f, InputDevice.Keyboard)));
    }

    [Test]
    public void Only_a_fight_waits_while_the_player_looks_at_another_window()
    {
        using var room = new PlayedRoom("crypts-moat");
        Assert.That(LookAway(), Is.EqualTo(1));
        Assert.That(LookAway(room.Mode.StartRoom), Is.Zero, "a fight that begins meanwhile, as in the tower");
        room.Game.Framework.GetUIManager().GetTopPopup()!.Close();
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.EqualTo(1));
        Assert.That(LookAway(), Is.Zero);

        float LookAway(Action? meanwhile = null)
        {
            room.Game.Runtime.Application.SetFocus(false);
            meanwhile?.Invoke();
            room.Game.Step(0.5);
            room.Game.Runtime.Application.SetFocus(true);
            return room.Game.Runtime.Clock.TimeScale;
        }
    }

    [Test]
    public void Lava_hurts_once_a_second_however_many_fields_are_crossed()
    {
        using var room = new PlayedRoom("works-hot-floor");
        var lava = room.Game.Find<ALava>()!;
        var fields = lava.Entity.Components.OfType<BoxCollider>().Take(5).Select(field => lava.Transform.Position + new Vector3(field.Offset, 0)).ToList();
        Assert.That(CountHits(room, lava.damage, fields), Is.EqualTo(3).Within(0.1));
    }

    [Test]
    public void Spikes_hurt_each_time_that_somebody_steps_on_them()
    {
        using var room = new PlayedRoom("hollow-thorns");
        var spikes = room.Game.Find<ATrapSpike>()!;
        var place = spikes.Transform.Position;
        Assert.That(CountHits(room, spikes.damage, [place]), Is.EqualTo(1).Within(0.1), "who stands still is not hurt again");
        Assert.That(CountHits(room, spikes.damage, [.. Enumerable.Repeat(place, 8), .. Enumerable.Repeat(room.Mode.GetRoomRoot()!.GetStartPosition(), 5)]), Is.GreaterThan(1.9));
    }

    [Test]
    public void The_mechanic_comes_to_tea_when_the_fight_is_over()
    {
        using var room = new PlayedRoom("mine-tea-break");
        var mechanic = room.Game.Runtime.Scenes.FindAll<ANpc>(includeInactive: true).Single(npc => !npc.notRoomCondition);
        room.Mode.StartRoom();
        room.Game.Step(2);
        Assert.That(mechanic.Entity.ActiveInHierarchy, Is.False);
        room.KillAll();
        room.Game.Step(1);
        Assert.That(mechanic.Entity.ActiveInHierarchy, Is.True);
    }

    // Counts hits of this damage while the hero spends two and a half seconds going from place to place.
    private static float CountHits(PlayedRoom room, float damage, List<Vector3> places)
    {
        var (lost, health) = (0f, room.Hero.GetHpMax());
        room.Hero.NoDamage = false;
        for (var tenth = 0; tenth < 25; tenth++)
        {
            room.Hero.SetHealth(health, health, 0);
            room.PlaceHero(places[tenth % places.Count]);
            lost += health - room.Hero.GetHp();
        }
        return lost / damage;
    }

    [Test]
    public void Nothing_hurts_in_a_goal_that_is_clear_however_the_hero_comes_back_to_it()
    {
        using var room = new PlayedRoom("mine-bridge", dungeonId: 9);
        room.Mode.StartRoom();
        room.KillAll();
        room.Game.Step(0.1);
        Assert.That(room.Hero.NoDamage);
        room.Restart();
        Assert.That((room.State, room.Hero.NoDamage), Is.EqualTo((RoomState.Clear, true)));
        room.Mode.MoveThroughDoor(DoorType.West);
        room.WaitForRoom(0);
        Assert.That(room.Hero.NoDamage, Is.False);
    }

    [Test]
    public void The_timed_quest_of_a_room_is_still_there_for_a_player_who_closes_the_game_in_its_fight()
    {
        using var room = new PlayedRoom("crypts-moat");
        var tables = (TableStore)DataBase.Current.Tables;
        tables.Append([tables.FindRow<RowDynamicQuest>(row => row.Type == DynamicQuestType.Room) with { Id = 1, Value = room.Stage.GetCurrentRoom().GetRoomId(), Chance = 1 }]);
        room.Mode.StartRoom();
        Assert.That(DataBase.Current.GetDungeon().FindStored()!.dynamicQuest.Id, Is.EqualTo(1));
    }

    [Test]
    public void The_clock_of_a_rooms_quest_waits_for_the_fight()
    {
        using var room = new PlayedRoom("crypts-moat");
        var quest = DataBase.Current.GetDungeon().GetDynamicQuest();
        quest.Start(DataBase.Current.Tables.FindRow<RowDynamicQuest>(row => row.Type == DynamicQuestType.Room).Id, 60);   // the quest is started again, as after a restart during the fight
        room.Restart();
        Assert.That(room.Game.Find<UIDynamicQuest>()?.limitSecText.Entity.ActiveInHierarchy, Is.True);
        Assert.That(quest.GetLimitSec(), Is.EqualTo(60));
        room.Mode.StartRoom();
        room.Game.Step(2);
        Assert.That(quest.GetLimitSec(), Is.InRange(57, 59));
    }

    [Test]
    public void An_arrow_leads_on_when_the_hero_stands_in_a_quiet_room()
    {
        using var room = new PlayedRoom("crypts-moat");
        room.Game.Step(4);
        Assert.That(room.Game.Find<AIndicator>(), Is.Not.Null, "the fight waits for him to leave the door");
        room.PlaceHero(room.Mode.GetRoomRoot()!.GetStartPosition());
        room.Mode.StartRoom();
        room.KillAll();
        room.Game.Step(1);
        Assert.That(room.Game.Find<AIndicator>(), Is.Null, "he may find the way himself");
        room.Game.Step(2);
        AssertPointsAt(room, FindDoor(room, DoorType.East));
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(2);
        Assert.That(room.Game.Find<AIndicator>(), Is.Null);
    }

    [Test]
    public void An_arrow_leads_round_a_pit_also_when_the_goal_is_close()
    {
        using var room = new PlayedRoom("crypts-bridge");
        room.PlaceHero(room.Mode.GetRoomRoot()!.GetStartPosition());
        room.Mode.StartRoom();
        room.KillAll();
        var goal = room.Game.Find<AClear>()!.Transform.Position;
        room.PlaceHero(goal + new Vector3(0, 2.5f, 0));
        room.Game.RunUntil(() => room.Game.Find<AIndicator>() != null, 10);
        room.Game.Step(0.5);
        Assert.That(MathF.Abs(MathF.Cos(room.Game.Find<AIndicator>()!.rotate.Angle * (MathF.PI / 180))), Is.GreaterThan(0.5f), "it leads to a bridge");
    }

    [Test]
    public void One_arrow_leads_to_the_first_wheel()
    {
        using var room = new PlayedRoom("tutorial-1-landing");
        room.PlaceHero(room.Mode.GetRoomRoot()!.GetStartPosition());
        room.Mode.StartRoom();
        room.Game.Step(12);
        Assert.That(room.Game.FindAll<AIndicator>().Count(), Is.EqualTo(1));
    }

    [Test]
    public void A_stage_is_not_named_again_when_the_hero_comes_back_to_its_first_room()
    {
        using var room = new PlayedRoom("crypts-chest");
        room.Mode.MoveThroughDoor(DoorType.West);
        room.WaitForRoom(0);
        room.Game.Step(1);
        Assert.That((room.Stage.GetCurrentRoom().GetRoomType(), room.Game.Find<UIStageToast>()), Is.EqualTo((RoomType.Start, (UIStageToast?)null)));
    }

    [Test]
    public void The_arrow_leads_to_the_chest_before_the_door()
    {
        using var room = new PlayedRoom("crypts-chest");
        var chest = room.Game.FindAll<ATreasureChest>().First(one => one.IsWayOut);
        room.Game.Step(8);
        AssertPointsAt(room, chest);
        AssertNothingHides(room, chest.Transform.Position);
        room.Mode.MoveThroughDoor(DoorType.West);
        room.WaitForRoom(0);
        room.PlaceHero(room.Mode.GetRoomRoot()!.GetStartPosition());
        room.Game.Step(8);
        AssertPointsAt(room, room.Game.FindAll<ANpc>().Single());   // the first turn of the mechanic's wheel is free
        room.Stage.GetNpc().MarkUsed();
        room.Game.Step(8);
        AssertPointsAt(room, FindDoor(room, DoorType.East));   // the arrow ignores things that lie in other rooms
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(1);
        Open(room.Game.FindAll<ATreasureChest>().First(one => one.IsWayOut));
        var free = room.Game.FindAll<ATreasureChest>().First(one => one.IsWayOut);
        AssertPointsAt(room, free);   // the arrow points at a free thing although the room does not need it
        Open(free);
        AssertPointsAt(room, FindDoor(room, DoorType.East));

        void Open(ATreasureChest one)
        {
            room.PlaceHero(one.Transform.Position - new Vector3(0, 0.8f, 0));
            room.Game.Find<UITreasureChest>()!.Button1.open.Click();
            room.Game.Step(4);
        }
    }

    [Test]
    public void The_map_of_the_rooms_does_not_hide_the_crown_of_the_Wax_King()
    {
        using var room = new PlayedRoom("crypts-boss");
        AMonster? king = null;
        room.Mode.StartRoom();
        room.Game.RunUntil(() => (king = room.Game.FindAll<AMonster>().Find(monster => monster.IsBoss() && monster.IsTargetable())) != null, 20);
        AssertNothingHides(room, king!.Transform.Position + new Vector3(0, 3, 0));
    }

    [Test]
    public void Nothing_that_hangs_on_the_hero_lies_over_the_button_of_a_chest()
    {
        using var room = new PlayedRoom("crypts-chest");
        var chest = room.Game.FindAll<ATreasureChest>().First(one => one.IsWayOut);
        for (var aside = -0.8f; aside <= 0.8f; aside += 0.2f)
        {
            room.PlaceHero(chest.Transform.Position + new Vector3(0, aside, 0));
            Assert.That(TestGame.CanTouch(room.Game.Find<UITreasureChest>()!.Button1.open), $"{aside}");
        }
    }

    [Test]
    public void The_arrow_leads_back_to_the_man_with_the_guns()
    {
        using var room = new PlayedRoom("crypts-start");
        room.Hero.GetFixedWeapon()!.Entity.Destroy();
        room.Game.Step(8);
        AssertPointsAt(room, room.Game.Find<ANpc>()!);
    }

    [Test]
    public void The_arrow_leads_through_the_hard_gate_when_the_guide_asks_for_it()
    {
        using var room = new PlayedRoom("mine-ready", dungeonId: 10);
        room.PlaceHero(room.Mode.GetRoomRoot()!.GetStartPosition());
        room.Game.Step(8);
        AssertPointsAt(room, room.Game.Find<AEntranceNormal>()!);
        AutoPlayer.GrownPlayer.FollowGuideTo(RecordType.ClearHardStage);
        room.Game.Step(1);
        AssertPointsAt(room, room.Game.Find<AEntranceHard>()!);
    }

    private static void AssertNothingHides(PlayedRoom room, Vector3 goal)
    {
        var camera = room.Game.Find<AGameCamera>()!;
        camera.Enabled = false;   // stops the camera, which would follow the hero
        var map = room.Game.Framework.GetUIManager().FindPage<UIPageDungeon>()!.Minimap.Entity;
        var view = camera.GetViewCamera()!;
        view.Transform.Position += goal - view.ScreenToWorld(map.Get<Element>()!.ScreenBox.Center) with { Z = goal.Z };
        room.Game.Step(1);
        Assert.That(map.Get<CanvasGroup>()!.Opacity, Is.LessThan(0.5f));
    }

    private static void AssertPointsAt(PlayedRoom room, SceneObject target) => Assert.That(room.IsArrowAt(target));

    [TestCaseSource(nameof(Fights))]
    public void Every_fight_ends(string map)
    {
        using var room = new PlayedRoom(map);
        room.Mode.StartRoom();
        room.KillAll();
    }

    [Test]
    public void A_room_keeps_what_was_done_in_it()
    {
        using var room = new PlayedRoom("crypts-chest");
        var chest = room.Game.FindAll<ATreasureChest>().First(one => one is { bonusChest: false, keyId: 0 });
        room.PlaceHero(chest.Transform.Position - new Vector3(0, 0.8f, 0));
        room.Game.Find<UITreasureChest>()!.Button1.open.Click();
        room.Game.Step(0.5);
        Assert.That(chest.GetState(), Is.EqualTo(ATreasureChest.State.Opened));
        Assert.That(room.State, Is.EqualTo(RoomState.Finish));

        room.PlaceHero(FindDoor(room, DoorType.East).Transform.Position);
        room.WaitForRoom(2);
        Assert.That(Vector3.Distance(room.Hero.Transform.Position, FindDoor(room, DoorType.West).GetEnterPosition()), Is.LessThan(0.3f));
        room.Mode.MoveThroughDoor(DoorType.West);
        room.WaitForRoom(1);
        Assert.That(chest.Entity.ActiveInHierarchy, "the design has stayed");
        Assert.That(chest.GetState(), Is.EqualTo(ATreasureChest.State.Opened));
        room.PlaceHero(FindDoor(room, DoorType.East).GetEnterPosition());
        room.Game.Step(0.1);
        Assert.That(room.State, Is.EqualTo(RoomState.Finish), "it does not begin again");
    }

    [Test]
    public void Nobody_is_called_into_a_room_that_the_hero_has_left()
    {
        using var room = new PlayedRoom("mine-canteen");
        Assert.That(room.Mode.GetSummonPositions(0).Count(), Is.EqualTo(3));
        room.Mode.FinishRoom();
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(2);
        Assert.That(room.Mode.GetSummonPositions(0), Is.Empty);
    }

    [Test]
    public void Traps_rest_in_a_room_that_the_hero_has_left_until_he_comes_back()
    {
        using var room = new PlayedRoom("waffle-iron");
        var start = room.Hero.Transform.Position;
        room.Mode.FinishRoom();
        Assert.That(MostShots(), Is.Positive);
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(2);
        room.Game.Step(3);
        Assert.That(MostShots(), Is.Zero);
        room.Mode.MoveThroughDoor(DoorType.West);
        room.WaitForRoom(1);
        Assert.That(MostShots(), Is.Positive);

        int MostShots() => Enumerable.Range(0, 90).Max(_ =>
        {
            room.Game.Step(0.05);
            return room.Game.FindAll<ADamage>().Count(shot => Vector3.Distance(shot.Transform.Position, start) < 50);
        });
    }

    [Test]
    public void A_room_that_one_chest_has_finished_keeps_the_others_past_a_restart()
    {
        using var room = new PlayedRoom("crypts-chest");
        var chests = room.Game.FindAll<ATreasureChest>();
        var main = chests.First(one => one is { bonusChest: false, keyId: 0 });
        var others = chests.Where(one => one != main).Select(one => one.Id).ToList();
        room.PlaceHero(main.Transform.Position - new Vector3(0, 0.8f, 0));
        room.Game.Find<UITreasureChest>()!.Button1.open.Click();
        room.Restart();
        Assert.That(room.State, Is.EqualTo(RoomState.Finish));
        Assert.That(room.Game.FindAll<ATreasureChest>().Select(one => one.Id), Is.EquivalentTo(others).And.Not.Empty);
    }

    [Test]
    public void A_bonus_chest_that_has_not_come_does_not_come_later()
    {
        using var room = new PlayedRoom("crypts-chest");
        Assert.That(IsThere, Is.False);
        room.Hero.Wear(RelicActionType.BonusChest, 5);   // with five of these relics a bonus chest would certainly come
        room.Mode.MoveThroughDoor(DoorType.West);
        room.WaitForRoom(0);
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(1);
        Assert.That(IsThere, Is.False, "back from another room");
        room.Restart();
        Assert.That(IsThere, Is.False, "after a restart");

        bool IsThere() => room.Game.FindAll<ATreasureChest>(includeInactive: true).Single(one => one.relicChest).GetState() != ATreasureChest.State.Lock;
    }

    [TestCase("mine-start")]
    [TestCase("runs-pig")]
    public void What_is_tall_turns_clear_while_the_hero_stands_behind_it(string map)
    {
        using var room = new PlayedRoom(map);
        foreach (var goal in room.Game.FindAll<AClear>(includeInactive: true))
            goal.Entity.SetActive(true);
        var tower = (room.Game.Find<AClear>() is { } exit ? exit.Entity.GetInChildren<SeeThrough>() : room.Game.FindAll<SeeThrough>().MaxBy(thing => thing.Box.Top))!;
        Assert.That((LookFrom(-1), LookFrom(0.7f), LookFrom(-1)), Is.EqualTo((1f, 0.45f, 1f)));

        float LookFrom(float distance)
        {
            room.PlaceHero(tower.Transform.Position + new Vector3(0, distance, 0));
            room.Game.Step(0.5);
            return MathF.Round(tower.Look.Alpha, 2);
        }
    }

    [TestCase(0, 1)]
    [TestCase(19.6, 1, Description = "the bodies are gone when the time is up")]
    [TestCase(21, 0)]
    public void A_race_that_begins_with_a_fight_pays_whoever_is_in_time(double seconds, int tickets)
    {
        const int LimitSec = 20;
        using var room = new PlayedRoom("crypts-moat");
        ((TableStore)DataBase.Current.Tables).Append([new RowDynamicQuest
        {
            Id = 1_000_000, Type = DynamicQuestType.Room, Value = room.Stage.GetCurrentRoom().GetRoomId(), Chance = 100, QuestId = 501, LimitSec = LimitSec,
        }]);
        room.Hero.NoDamage = true;
        room.PlaceHero(FindDoor(room, DoorType.West).Transform.Position + new Vector3(1.9f, 0, 0));
        Assert.That(room.Game.Find<UIDynamicQuest>()?.limitSecText.Entity.ActiveInHierarchy, Is.True, "the player sees how long he has");
        room.Game.Step(seconds);
        room.KillAll();
        room.Game.Step(1);
        Assert.That(DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.GunTicket), Is.EqualTo(tickets));
        Assert.That(DataBase.Current.GetDungeon().GetDynamicQuest().IsActive(), Is.False);
    }

    [Test]
    public void What_is_left_of_a_fever_goes_along_into_the_next_room([Values] bool hasBegun)
    {
        using var room = new PlayedRoom("crypts-moat");
        DataBase.Current.GetLobby().GetHeroDatas().GetHero(1).SetStar(1);   // the first star gives the hero his fever
        room.Restart();
        if (hasBegun)
            room.Mode.StartRoom();
        room.Hero.Fever.AddCumulate(15000);
        if (hasBegun)
        {
            room.Game.RunUntil(room.Hero.Fever.IsInFever, 2);
            room.KillAll();
        }
        else
        {
            room.Mode.ClearRoom();   // the room ends with the shot that has filled the gauge
        }
        var left = room.Hero.Fever.GetGaugeRatio();
        Assert.That(left, Is.GreaterThan(hasBegun ? 0.1f : 0.99f));
        room.Game.Step(3);
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(2);
        Assert.That((room.Hero.Fever.IsInFever(), room.Hero.Fever.GetGaugeRatio()), Is.EqualTo((false, left)));
        room.Restart();
        Assert.That(room.Hero.Fever.GetGaugeRatio(), Is.EqualTo(left));
    }

    [Test]
    public void Many_rooms_leave_nothing_behind()
    {
        using var room = new PlayedRoom("crypts-chest");
        Walk();
        var before = room.Game.FindAll<Component>(includeInactive: true).Count;
        for (var i = 0; i < 10; i++)
            Walk();
        Assert.That(room.Game.FindAll<Component>(includeInactive: true), Has.Count.EqualTo(before));

        void Walk()
        {
            room.Mode.MoveThroughDoor(DoorType.East);
            room.WaitForRoom(2);
            room.Mode.MoveThroughDoor(DoorType.West);
            room.WaitForRoom(1);
        }
    }

    private static ADoor FindDoor(PlayedRoom room, DoorType type) => room.Game.FindAll<ADoor>().Single(door => door.GetDoorType() == type);

    /// <summary>The rooms with fights: a few of them, and all in the long tests.</summary>
    private static IEnumerable<string> Fights()
    {
        string[] types = ["Monster", "GoalBattle", "GoalHelicopter", "Boss"];
        var all = Directory.EnumerateFiles(Path.Combine(new RuntimeOptions().ContentFolder, "rooms"), "*.tmx")
            .Select(TiledMap.Read)
            .Where(map => types.Contains(map.Properties.Text("RoomType")) && map.Properties.Has("dungeons"))
            .Select(map => map.Name).Order(StringComparer.Ordinal).ToList();
        return TestRun.IsLong ? all : all.Where((_, i) => i % 25 == 0);
    }
}
