using Engine.Input;
using Game.Play;
using Game.Play.Runs.Wheels;
using Game.Rooms;
using Game.Rooms.People;
using Game.Tests.Data;
using Game.Tests.Fights;
using Game.UI.Battle.Wheels;
using Game.UI.Common;
using Game.UI.Results;
using Game.UI.Rooms;

namespace Game.Tests.Rooms;

/// <summary>Tests the mechanic in rooms, whose wheel changes or improves guns.</summary>
public sealed class WeaponWheelTests
{
    private PlayedRoom room = null!;
    private UINpc bubble = null!;
    private UIRouletteWeapon wheel = null!;

    [SetUp]
    public void Enter()
    {
        room = new PlayedRoom("crypts-start", dungeonId: 1);
        bubble = room.Game.FindAll<UINpc>(includeInactive: true).Single();
        wheel = room.Game.FindAll<UIRouletteWeapon>(includeInactive: true).Single();
    }

    [TearDown]
    public void Leave() => room.Dispose();

    private static WeaponDataWrapper Gun => DataBase.Current.GetDungeon().GetHero().GetFixedWeapon();

    [Test]
    public void The_mechanic_offers_one_turn_in_each_room()
    {
        var mechanic = room.Game.Find<ANpc>()!;
        room.PlaceHero(mechanic.Transform.Position + new System.Numerics.Vector3(0.8f, 0, 0));
        Assert.That(bubble.Entity.ActiveSelf);
        room.Game.Tap(bubble.roulette);
        Assert.That(wheel.skipButton.Entity.ActiveSelf, "the press that opens the wheel does not hurry it");
        Assert.That(wheel.items.Select(field => field.elements.Count(label => label.element.ActiveInHierarchy)), Is.All.EqualTo(1));
        Assert.That((wheel.Entity.ActiveSelf, bubble.Entity.ActiveSelf), Is.EqualTo((true, false)));
        room.Game.RunUntil(() => !wheel.Entity.ActiveSelf, 20);

        room.PlaceHero(room.Mode.GetRoomRoot()!.GetStartPosition());
        room.PlaceHero(mechanic.Transform.Position + new System.Numerics.Vector3(0.8f, 0, 0));
        Assert.That(bubble.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void The_mechanic_offers_his_wheel_to_whoever_stands_next_to_it()
    {
        room.PlaceHero(room.Game.Find<ANpc>()!.Transform.Position + new System.Numerics.Vector3(1.7f, -1.3f, 0));
        Assert.That(bubble.Entity.ActiveSelf);
    }

    [Test]
    public void The_mechanic_greets_whoever_meets_him_again_in_the_second_stage()
    {
        DataBase.Current.GetTutorial().Uncomplete(Lesson.WheelAgain);
        DataBase.Current.GetDungeon().NextStage();
        room.PlaceHero(room.Game.Find<ANpc>()!.Transform.Position + new System.Numerics.Vector3(0.8f, 0, 0));
        room.Game.Step(1);
        Assert.That(room.Game.FindAll<UITutorial>().Single().IsTutorialShowing());
    }

    [Test]
    public void The_drawn_gun_is_saved_at_once_and_in_the_hand_at_the_end()
    {
        Gun.SetId(0);
        room.Hero.GetFixedWeapon()!.Restore();
        var calls = 0;
        wheel.Open();
        wheel.OnCompleted += () => calls++;
        var drawn = Gun.GetId();
        Assert.That(DataBase.Current.Tables.FindWeaponNew(drawn).Category, Is.EqualTo(WeaponCategory.Fixed));
        room.Game.RunUntil(() => !wheel.Entity.ActiveSelf, 20);
        room.Game.Step(1);
        Assert.That((room.Hero.GetFixedWeapon()?.GetId(), calls, room.State), Is.EqualTo((drawn, 1, RoomState.Finish)));
    }

    [Test]
    public void Before_the_wheel_the_hero_stands_still_even_when_he_came_running()
    {
        Gun.SetId(0);
        room.Game.Runtime.Input.Keys.Set(Key.D, true);
        room.Game.Framework.Change<DungeonMode>();
        room.Game.Step(0.1);
        room.Game.RunUntil(() => room.Game.FindAll<UIRouletteWeapon>().Any(one => one.Entity.ActiveInHierarchy), 20);
        room.Game.Runtime.Input.Keys.Set(Key.D, false);
        room.Game.Step(0.3);
        var place = room.Hero.Transform.Position;
        room.Game.Step(1);
        Assert.That(room.Hero.Transform.Position, Is.EqualTo(place));
        room.Game.Runtime.Input.Tap(Key.Escape);
        room.Game.Step(0.1);
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.Zero, "it can be paused like anything else");
    }

    [Test]
    public void Whoever_closes_the_wheel_early_gets_the_gun_all_the_same()
    {
        Gun.SetId(0);
        room.Hero.GetFixedWeapon()!.Restore();
        var calls = 0;
        wheel.Open();
        wheel.OnCompleted += () => calls++;
        room.Game.Step(0.5);
        wheel.Close();
        room.Game.Step(1);
        Assert.That((room.Hero.GetFixedWeapon()?.GetId(), calls, room.State), Is.EqualTo((Gun.GetId(), 1, RoomState.Finish)));
    }

    [Test]
    public void Whoever_hurries_the_wheel_when_it_stops_still_sees_what_he_gets()
    {
        wheel.Open();
        room.Game.RunUntil(() => wheel.pickEntity.Entity.ActiveSelf, 20);
        room.Game.Runtime.Input.Tap(Key.Space);
        room.Game.Step(0.35);
        Assert.That(wheel.Entity.ActiveSelf);
        room.Game.Runtime.Input.Tap(Key.Space);
        room.Game.Step(0.05);
        Assert.That(wheel.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void Nobody_remembers_a_wheel_that_still_turned_when_the_run_was_left()
    {
        var before = Remains.Count(room.Game);
        wheel.Open();
        wheel.Entity.Destroy();
        room.Game.Step(3);
        Assert.That(Remains.FindMore(before, Remains.Count(room.Game)), Is.Empty);
    }

    [Test]
    public void What_a_wheel_gives_that_still_turns_at_the_end_is_loot_of_the_run([Values] bool isGameClosed)
    {
        var best = DataBase.Current.Tables.FindRow<RowWeaponNew>(row => row is { Category: WeaponCategory.Fixed, Grade: ItemGrade.SS });
        room.Game.Run(room.Mode.ChangeFixedWeapon(best.Id, Gun.GetMaxEnforce()));
        while (Gun.GetEnforce() < Gun.GetMaxEnforce())
            Gun.AddEnforce();
        do
            wheel.Open();
        while (wheel.pickEntity.amountText.Content == "");   // the wheel is turned again when it has changed nothing
        room.Game.Step(0.5);
        if (isGameClosed)
        {
            room.Game.Runtime.Application.IsReadyToEnd();
        }
        else
        {
            room.Mode.GiveUpDungeon();
            room.Game.RunUntil(() => room.Game.Framework.GetUIManager().FindPage<UIPageDungeonReward>()!.Entity.ActiveInHierarchy, 20);
        }
        Assert.That((wheel.Entity.ActiveSelf, DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold)), Is.EqualTo((false, 40)));
    }

    [Test]
    public void A_relic_turns_the_wheel_again_when_it_has_changed_nothing()
    {
        const int SecondChance = 6029;
        var (lobby, run) = (DataBase.Current.GetLobby(), DataBase.Current.GetDungeon().GetHero());
        lobby.GetInventory().AddItem(SecondChance, 1);
        lobby.GetHeroDatas().GetHero(run.GetId()).GetRelicSlot(0).Equip(SecondChance);
        room.Game.Run(room.Hero.SetUp(run));
        var held = RowText.GetText(DataBase.Current.Tables.FindItem(Gun.GetId()).Name);
        var calls = 0;
        do
        {
            do
                wheel.Open();
            while (wheel.pickEntity.rewardName!.Content != held || wheel.pickEntity.enforceText.Content != "");
            calls = 0;
            wheel.OnCompleted += () => calls++;
            room.Game.RunUntil(() => wheel.oneMore.ActiveInHierarchy || !wheel.Entity.ActiveSelf, 20);
        }
        while (!wheel.oneMore.ActiveInHierarchy);   // the wheel is turned again until it offers another turn
        Assert.That(wheel.pickEntity.icon.Entity.ActiveInHierarchy, "he sees what he keeps");
        room.Game.RunUntil(() => !wheel.oneMore.ActiveInHierarchy, 3);
        Assert.That((wheel.Entity.ActiveSelf, calls), Is.EqualTo((true, 0)));
    }

    [Test]
    public void The_wheel_of_the_first_lesson_stays_until_the_mechanic_has_spoken_however_soon_the_player_presses()
    {
        CurrentSave.Data.isTutorialDungeon = true;   // makes this the tutorial's run again
        DataBase.Current.GetTutorial().Uncomplete(Lesson.FirstGun);
        wheel.Open();
        room.Game.RunUntil(() => wheel.pickEntity.Entity.ActiveInHierarchy, 20);
        room.Game.Runtime.Input.Keys.Set(Key.E, true);
        room.Game.Step(2);
        Assert.That((wheel.Entity.ActiveSelf, room.Game.Find<UITutorial>()?.IsTutorialShowing()), Is.EqualTo((true, true)));
    }

    [TestCase(0, ItemGrade.B, ItemGrade.C)]
    [TestCase(5, ItemGrade.A, ItemGrade.S)]
    public void The_first_area_draws_four_guns_of_a_grade_and_one_of_another_and_better_ones_with_a_relic(int relics, ItemGrade most, ItemGrade one)
    {
        room.Hero.Wear(RelicActionType.RouletteUpgrade, relics);
        for (var i = 0; i < 20; i++)
        {
            var draw = MainWeaponWheel.Draw(room.Hero);
            var grades = draw.Fields.Select(field => DataBase.Current.Tables.FindWeaponNew(field.ItemId).Grade);
            Assert.That(grades, Is.EquivalentTo(new[] { one, most, most, most, most }));
        }
    }

    [Test]
    public void Whoever_sets_out_for_a_side_run_gets_a_fine_gun()
    {
        DataBase.Current.StartDungeonRun(711, DataBase.Current.Tables.FindDungeon(711).StartStage);
        var grades = MainWeaponWheel.Draw(null).Fields.Select(field => DataBase.Current.Tables.FindWeaponNew(field.ItemId).Grade);
        Assert.That(grades.Order(), Is.EqualTo(new[] { ItemGrade.A, ItemGrade.A, ItemGrade.A, ItemGrade.A, ItemGrade.S }));
    }

    [Test]
    public void Each_turn_counts_and_what_it_adds_to_the_gun_stays()
    {
        var improved = 0;
        for (var turn = 1; turn <= 8; turn++)
        {
            var before = Gun.GetEnforce();
            wheel.Open();
            var (gun, shown) = (Gun.GetId(), wheel.pickEntity.enforceText.Content);
            room.Game.RunUntil(() => !wheel.Entity.ActiveSelf, 20);
            Assert.That(DataBase.Current.GetRecord().GetRecord(RecordType.GradeUpWeapon, 0), Is.EqualTo(turn));
            if (Gun.GetEnforce() == before)
                continue;
            improved++;
            Assert.That((Gun.GetId(), $"+{Gun.GetEnforce()}"), Is.EqualTo((gun, shown)));
        }
        Assert.That(improved, Is.Positive);
    }

    [Test]
    public void A_gun_that_cannot_be_improved_further_gives_loot()
    {
        while (Gun.GetEnforce() < Gun.GetMaxEnforce())
            Gun.AddEnforce();
        for (var i = 0; i < 50; i++)
        {
            var draw = UpgradeWheel.Draw(Gun.GetId());
            Assert.That(draw.Fields, Has.Count.EqualTo(WheelDraw.FieldCount));
            Assert.That(draw.Fields.Select(field => field.Kind), Has.None.AnyOf(WeaponRouletteEntity.Enforce, WeaponRouletteEntity.EnforcePlus));
        }
    }

    [TestCase(2101)]
    [TestCase(2303)]
    public void Nobody_is_offered_the_gun_in_his_hand_as_another_one(int gun)
    {
        var kinds = Enumerable.Range(0, 50).SelectMany(_ => UpgradeWheel.Draw(gun).Fields).Where(field => field.ItemId == gun).Select(field => field.Kind);
        Assert.That(kinds, Has.None.EqualTo(WeaponRouletteEntity.Change).And.Some.EqualTo(WeaponRouletteEntity.Pass));
    }

    [Test]
    public void The_second_stage_gives_a_better_gun()
    {
        DataBase.Current.GetDungeon().NextStage();
        for (var i = 0; i < 20; i++)
        {
            var picked = UpgradeWheel.Draw(2101).Picked;
            Assert.That(picked.Kind, Is.AnyOf(WeaponRouletteEntity.GradeUp, WeaponRouletteEntity.GradeUpPlus));
            Assert.That(DataBase.Current.Tables.FindWeaponNew(picked.ItemId).Grade, Is.AnyOf(ItemGrade.B, ItemGrade.A));
        }
    }
}
