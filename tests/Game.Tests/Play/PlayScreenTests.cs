using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.UI;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Play;
using Game.Play.CutScenes;
using Game.Rooms.Monsters;
using Game.Tests.Rooms;
using Game.UI.Battle;
using Game.UI.Battle.Weapons;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Items;
using Game.UI.Quest;
using Game.UI.Results;
using Game.UI.Rooms;
using Game.UI.Start;
using Game.UI.Weapons;

namespace Game.Tests.Play;

/// <summary>Tests what the player sees and presses during a run.</summary>
public sealed class PlayScreenTests
{
    private const int Dummy = 604;

    private PlayedRoom room = null!;

    private UIPageDungeon Screen => room.Game.Framework.GetUIManager().FindPage<UIPageDungeon>()!;

    [SetUp]
    public void Enter() => room = new PlayedRoom("crypts-chest");

    [TearDown]
    public void Leave() => room.Dispose();

    [TestCase(true)]
    [TestCase(false)]
    public void Stick_and_buttons_work_with_either_hand(bool rightHanded)
    {
        if (rightHanded)
            Screen.UseRightHandLayout();
        var buttons = rightHanded ? Screen.rightHand : Screen.leftHand;
        Assert.That((rightHanded ? Screen.leftHand : Screen.rightHand).Entity.ActiveInHierarchy, Is.False);
        room.Game.Run(room.Mode.ChangeThrowWeapon(APlayer.GrenadeWeaponId, 2));
        room.Game.Step(1);
        Assert.That(buttons.ThrowButton.magazine.uiAmmo.ammoText.Content, Is.EqualTo("2"));

        room.Game.Tap(buttons.ThrowButton.button);
        room.Game.Step(0.1);
        Assert.That(buttons.ThrowButton.magazine.uiAmmo.ammoText.Content, Is.EqualTo("1"));

        var (place, dashes) = (room.Hero.Transform.Position, buttons.DashButton.textCount.Content);
        room.Game.Tap(buttons.DashButton.button);
        room.Game.Step(0.5);
        Assert.That(Vector3.Distance(room.Hero.Transform.Position, place), Is.GreaterThan(1));
        Assert.That(buttons.DashButton.textCount.Content, Is.Not.EqualTo(dashes));

        place = room.Hero.Transform.Position;
        var stick = new Vector2(room.Game.Runtime.Screen.Width * (rightHanded ? 0.75f : 0.25f), 300);
        room.Game.Runtime.Input.Press(stick);
        room.Game.Step();
        room.Game.Runtime.Input.MoveTo(stick - new Vector2(100, 0));
        room.Game.Step(0.5);
        Assert.That(room.Hero.Transform.Position.X, Is.LessThan(place.X - 0.3f));
    }

    [Test]
    public void Whoever_stands_too_far_away_is_told_to_step_closer_until_he_knows()
    {
        var sign = room.Game.Framework.GetUIManager().FindObject<UITutorialFixedWeapon>()!;
        var dummy = room.Mode.Take<AMonster>(room.Game.Framework.GetTableStore().FindMonsterNew(Dummy).Path)!;
        dummy.SetUp(Dummy, room.Hero.Transform.Position).Forget();
        room.Game.Step(1);
        room.Hero.UseMaxMoveSpeed = false;   // the hero is as slow as in a fight
        for (var lesson = 1; lesson <= 4; lesson++)
        {
            dummy.Transform.Position = room.Hero.Transform.Position + new Vector3(9, 0, 0);
            room.Game.Step(3);
            Assert.That(sign.Entity.ActiveSelf, Is.EqualTo(lesson <= 3), $"{lesson}");
            dummy.Transform.Position = room.Hero.Transform.Position + new Vector3(1, 0, 0);
            room.Game.Step(1);
            Assert.That(sign.Entity.ActiveSelf, Is.False);
        }
    }

    [Test]
    public void A_weapon_that_is_chosen_while_it_is_introduced_has_its_size_afterwards()
    {
        var slot = Screen.GetMovingWeaponSlot()!;
        slot.SetSelected(false);
        room.Game.Step(0.5);
        var small = slot.ani.Transform.LocalScale.X;
        var introduction = room.Game.Framework.GetUIManager().FindObject<UIDungeonOnboarding>()!.MovingWeapon();
        room.Game.Step(0.7);
        slot.SetSelected(true);
        room.Game.Run(introduction);
        Assert.That(slot.ani.Transform.LocalScale.X, Is.EqualTo(1.2f * small).Within(0.01));
    }

    [Test]
    public void A_new_control_is_not_introduced_over_the_pause_menu()
    {
        var (views, keys) = (room.Game.Framework.GetUIManager(), room.Game.Runtime.Input);
        keys.Tap(Key.Escape);
        room.Game.Step(0.1);
        var introduction = views.FindObject<UIDungeonOnboarding>()!;
        introduction.Dash().Forget();
        room.Game.Step(0.5);
        Assert.That((views.HasOpenPopup(), introduction.Entity.ActiveSelf), Is.EqualTo((true, false)));
        keys.Tap(Key.Escape);
        room.Game.Step(0.5);
        Assert.That((views.HasOpenPopup(), introduction.Entity.ActiveSelf), Is.EqualTo((false, true)));
    }

    [Test]
    public void The_first_grenades_say_what_they_are_for_in_fights_until_one_is_thrown()
    {
        DataBase.Current.GetTutorial().Uncomplete(Lesson.Grenade);
        room.Game.Framework.Change<DungeonMode>();
        room.Game.Step(1);
        room.WaitForRoom(room.Stage.GetPosX());
        var button = Screen.leftHand.ThrowButton;
        room.Game.Run(room.Mode.ChangeThrowWeapon(APlayer.GrenadeWeaponId, 2));
        room.Game.Step(0.5);
        var sign = button.Entity.GetInChildren<Guide>(includeInactive: true)!.Entity;
        Assert.That(sign.ActiveInHierarchy, Is.False, "nobody is there");
        _ = new Entity("Monster", room.Game.Find<AMonsterChecker>()!.Entity);
        room.Game.Step(0.1);
        Assert.That(sign.ActiveInHierarchy, Is.True);
        room.Game.Tap(button.button);
        Assert.That(sign.ActiveInHierarchy, Is.False);
    }

    [Test]
    public void The_gauge_of_the_fever_comes_with_the_heros_first_star()
    {
        Assert.That(Screen.FeverGauge.Entity.ActiveInHierarchy, Is.False);
        DataBase.Current.GetLobby().GetHeroDatas().GetHero(1).SetStar(1);
        room.Game.Framework.Change<DungeonMode>();
        room.Game.Step(1);
        room.WaitForRoom(room.Stage.GetPosX());
        room.Game.RunUntil(() => Screen.FeverGauge.Entity.ActiveInHierarchy, 10);
        room.Hero.Fever.AddCumulate(7500);
        Assert.That(Screen.FeverGauge.slider.FillAmount, Is.EqualTo(0.5f).Within(0.02f));
    }

    [Test]
    public void The_hero_answers_in_the_frame_in_which_a_key_goes_up_or_down()
    {
        var keys = room.Game.Runtime.Input.Keys;
        keys.Set(Key.A, true);
        Assert.That(MovesInOneFrame());
        keys.Set(Key.A, false);
        Assert.That(MovesInOneFrame(), Is.False);
        keys.Set(Key.Space, true);
        Assert.That(MovesInOneFrame(), "a dash");
        keys.Set(Key.D, true);
        for (var frame = 1; frame < 30; frame++)
            Assert.That(MovesInOneFrame(), $"frame {frame} of a dash and of the steps that follow");

        bool MovesInOneFrame()
        {
            var place = room.Hero.Transform.Position;
            room.Game.Step();
            return Vector3.Distance(room.Hero.Transform.Position, place) > 0.02f;
        }
    }

    [Test]
    public void A_dash_goes_where_the_player_steers_though_his_fingers_are_not_exact([Values] bool isPad, [Values(-4, -1, 0, 1, 2, 4)] int late)
    {
        var input = room.Game.Runtime.Input;
        Steer(-1);
        room.Game.Step(0.2);
        Steer(0);
        room.Game.Step();
        var (start, back, path) = (room.Hero.Transform.Position.Y, 0f, "");
        for (var frame = Math.Min(0, late); frame < 20; frame++)
        {
            if (frame == 0)
                Dash(true);
            if (frame == late)
                Steer(1);
            if (frame == late + 6)
                Steer(0);
            room.Game.Step();
            back = MathF.Max(back, start - room.Hero.Transform.Position.Y);
            path += $" {room.Hero.Transform.Position.Y - start:0.0}";
        }
        Assert.That(room.Hero.Transform.Position.Y - start, Is.EqualTo(2 + (MathF.Max(0, -late) * 0.075f)).Within(0.05), path);
        Assert.That(back, Is.LessThan(0.2), $"he starts the other way:{path}");

        void Steer(int way)
        {
            input.LeftStick = new Vector2(0, isPad ? way : 0);
            input.Keys.Set(Key.S, !isPad && way < 0);
            input.Keys.Set(Key.W, !isPad && way > 0);
        }

        void Dash(bool isDown)
        {
            input.Pad.Set(PadButton.South, isPad && isDown);
            input.Keys.Set(Key.Space, !isPad && isDown);
        }
    }

    [Test]
    public void A_slot_follows_the_weapon_that_the_hero_holds()
    {
        var slot = Screen.GetFixedWeaponSlot()!;
        var old = room.Hero.GetFixedWeapon()!;
        DataBase.Current.GetDungeon().GetHero().GetFixedWeapon().AddEnforce();
        room.Game.Run(room.Mode.ChangeFixedWeapon(2102, 1));
        Assert.That((slot.WeaponId, slot.enforceText.Content), Is.EqualTo((2102, "+1")));
        var shown = slot.magazine.uiAmmo.ammoText.Content;
        old.GetMagazine().SetRounds(1);
        old.NotifyAmmo();
        Assert.That(slot.magazine.uiAmmo.ammoText.Content, Is.EqualTo(shown));
        Assert.That(room.Game.Find<UIFixedWeaponMagazine>()!.Entity.ActiveInHierarchy);

        room.Game.Run(room.Mode.ChangeFixedWeapon(2408, 1));
        room.Game.Tap(slot.ani);
        Assert.That(room.Game.Find<UIPopupFixedWeapon>(), Is.Null, "it is not his: he has only found it");
        room.Game.Run(room.Mode.ChangeFixedWeapon(2102, 1));
        room.Game.Tap(slot.ani);
        Assert.That(room.Game.Find<UIPopupFixedWeapon>(), Is.Not.Null);
    }

    [Test]
    public void A_gun_that_is_put_away_on_the_way_to_the_next_room_is_not_shown_as_the_one_in_hand()
    {
        var (views, gun, slot) = (new WeaponViews(Screen), room.Hero.GetFixedWeapon()!, Screen.GetFixedWeaponSlot()!);
        room.Hero.SelectWeapon(APlayer.FixedWeaponIndex);
        views.UnbindFixedWeapon(gun);
        room.Hero.UnequipWeapon();
        views.BindFixedWeapon(gun);
        room.Game.Step(0.5);
        Assert.That(slot.ani.Transform.LocalScale.X, Is.EqualTo(1));
    }

    [Test]
    public void A_bar_shows_what_a_hit_has_taken_and_goes_a_second_after_the_last_one()
    {
        var bar = room.Game.Framework.GetUIManager().FindObject<HUD>()!.AllocateHpBar()!;
        bar.SetTarget(room.Hero.GetBone(BoneType.UIHp)).SetMaxHp(100).SetHp(80).ShowFor(3);
        room.Game.Step(2.9);
        bar.SetHp(20).SetShield(300).ShowFor(1);
        room.Game.Step(0.1);
        Assert.That((bar.gaugeHp.FillAmount, bar.gaugeShield.FillAmount), Is.EqualTo((0.2f, 1)));
        Assert.That(bar.gaugeDamage.FillAmount, Is.InRange(0.6f, 0.79f), "it follows slowly");
        room.Game.Step(0.8);
        bar.ShowFor(1);
        room.Game.Step(0.9);
        Assert.That(bar.Entity.ActiveSelf);
        room.Game.Step(0.2);
        Assert.That(bar.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void A_number_over_a_hit_covers_no_panel_and_goes_with_the_room()
    {
        var order = room.Game.Framework.GetUIManager().FindObject<HUD>()!.AllocateDamage()!.Entity.Parent!.Get<Canvas>()!.Order;
        Assert.That(order, Is.LessThan(Screen.Entity.GetInParents<Canvas>()!.Order));
        Assert.That(order, Is.LessThan(UIFade.BelowAll));
    }

    [Test]
    public void Nothing_shines_through_the_name_of_a_boss()
    {
        var title = room.Game.Framework.GetUIManager().FindObject<UIBossTitle>()!;
        var gauge = Screen.FeverGauge.Entity.GetOrAdd<CanvasGroup>();
        title.Show(DataBase.Current.Tables.GetRows<RowMonsterNew>().First().Id);
        room.Game.Step(1);
        Assert.That(gauge.Opacity, Is.EqualTo(0));
        title.Leave();
        room.Game.Step(1);
        Assert.That(gauge.Opacity, Is.Positive);
    }

    [Test]
    public void The_map_has_the_room_of_the_hero_in_its_middle()
    {
        var map = Screen.Minimap;
        var row = DataBase.Current.Tables.FindStage(room.Stage.GetStage());
        var middle = Math.Max(row.GetGridWidth(), row.GetGridHeight()) / 2;
        var here = map.GetCell(middle, middle)!;
        Assert.That(here.chest.ActiveInHierarchy && map.GetCell(middle - 1, middle)!.start.ActiveInHierarchy);
        var (cell, pin) = (here.Entity.Get<Element>()!.ScreenBox, map.player.Get<Element>()!.ScreenBox);
        Assert.That(Vector2.Distance(cell.Center, pin.Center) < 2 && pin.Height < cell.Height, "the pin hides no other room");
        for (var x = 0; x < 3; x++)
        {
            var box = map.GetCell(middle - 1 + x, middle)!.Entity.Get<Element>()!.ScreenBox;
            Assert.That(map.window.ScreenBox.Joined(box), Is.EqualTo(map.window.ScreenBox), "the window shows the whole stage");
        }
        Assert.That((here.doorEast.open.ActiveSelf, here.doorNorth.open.ActiveSelf), Is.EqualTo((true, false)));
        room.Mode.MoveThroughDoor(DoorType.East);
        room.WaitForRoom(2);
        Assert.That(map.GetCell(middle - 1, middle)!.chest.ActiveInHierarchy);
    }

    [Test]
    public void Whoever_hurries_out_of_the_pause_plays_on()
    {
        foreach (var key in (Key[])[Key.Escape, Key.Escape, Key.Enter])
        {
            room.Game.Runtime.Input.Tap(key);
            room.Game.Step(0.5);
        }
        Assert.That((room.Game.Framework.GetUIManager().HasOpenPopup(), room.Mode.IsOver), Is.EqualTo((false, false)));
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.EqualTo(1));
    }

    [Test]
    public void The_right_button_of_the_mouse_dashes_while_the_left_one_holds_the_stick()
    {
        var (input, place) = (room.Game.Runtime.Input, room.Hero.Transform.Position);
        input.Press(new Vector2(400, 300));
        room.Game.Step();
        input.MoveTo(new Vector2(500, 300));
        room.Game.Step();
        input.MouseButtons.Set(MouseButton.Right, true);
        room.Game.Step(0.1);
        Assert.That(room.Hero.Transform.Position.X, Is.GreaterThan(place.X + 0.5f));
    }

    [TestCase(1, false)]
    [TestCase(2, true)]
    public void Whoever_has_seen_the_landing_can_cut_it_short(int entries, bool isShort)
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.EnterDungeon, entries);
        room.Game.Runtime.Settings.SetInt("EnterDungeon", 1);
        room.Game.Framework.Change<DungeonMode>();
        room.Game.RunUntil(() => room.Game.Find<AHelicopterCutScene>()?.helicopter.IsMoving == true, 20);
        Assert.That(room.Game.Find<UIHurry>() != null, Is.EqualTo(isShort), "he is told");
        room.Game.Runtime.Input.Tap(Key.D);
        var (begin, view) = (room.Game.Runtime.Clock.RealTime, room.Game.Find<AGameCamera>()!.Transform.Position);
        room.Game.RunUntil(() => room.Game.Find<AHelicopterCutScene>() == null, 20);
        Assert.That(Vector3.Distance(room.Game.Find<AGameCamera>()!.Transform.Position, view), Is.LessThan(0.05f), "the room stands still");
        Assert.That(room.Game.Runtime.Clock.RealTime - begin, isShort ? Is.LessThan(1.5) : Is.GreaterThan(4));
        Assert.That((room.Game.Runtime.Clock.TimeScale, room.Game.Find<UIHurry>()), Is.EqualTo((1f, (UIHurry?)null)));
    }

    [Test]
    public void A_panel_fades_while_the_hero_stands_below_it()
    {
        var camera = room.Game.Find<AGameCamera>()!;
        camera.Enabled = false;   // stops the camera, which would follow the hero
        Assert.That(Opacity(), Is.EqualTo(1));
        room.Hero.Transform.Position = camera.GetViewCamera()!.ScreenToWorld(Screen.guideQuest.Entity.Get<Element>()!.ScreenBox.Center) with { Z = 0 };
        room.Game.Step(0.5);
        Assert.That(Opacity(), Is.LessThan(0.5f));
        var lesson = new Entity("Lesson", Screen.guideQuest.Entity);
        lesson.Add(new Guide());
        lesson.SetActive(true);
        room.Game.Step(0.5);
        Assert.That(Opacity(), Is.EqualTo(1), "or he could not read it");

        float Opacity() => Screen.guideQuest.Entity.Get<CanvasGroup>()!.Opacity;
    }

    [Test]
    public void A_tap_on_loot_tells_about_it()
    {
        const int Ticket = 721;
        DataBase.Current.GetDungeon().GetInventory().AddItem(Ticket, 3);
        var manager = room.Game.Framework.GetUIManager();
        var loot = manager.FindPopup<UIPopupInventory>()!;
        loot.Open();
        room.Game.Step(0.5);
        var bubble = manager.FindObject<UIItemBubble>()!;
        room.Game.Tap(room.Game.FindAll<UIReward>().First(cell => cell.Entity.ActiveInHierarchy));
        Assert.That(bubble.Entity.ActiveInHierarchy && bubble.Entity.Parent!.Get<Canvas>() != null, "is drawn");
        Assert.That(bubble.descText.LabelKey, Is.EqualTo($"ItemDesc_{Ticket}"));
        room.Game.Tap(bubble.body);
        Assert.That(bubble.Entity.ActiveInHierarchy, Is.False);
        var question = room.Game.PlaceView<UIPopupSession>();
        question.ShowQuestion("", "", "", "").Forget();
        question.buttonYes!.Click();
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.Zero, "nobody is beaten behind his own bag, whoever else has stopped the time meanwhile");
        loot.Close();
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.EqualTo(1));
    }

    [Test]
    public void Lessons_take_turns_and_each_caller_hears_of_its_own()
    {
        const int Known = 2, Unwritten = 9999, First = 11, Second = 17;
        var tutorial = room.Game.Framework.GetUIManager().FindObject<UITutorial>()!;
        var heard = new List<int>();
        DataBase.Current.GetTutorial().Uncomplete(First);
        DataBase.Current.GetTutorial().Uncomplete(Second);
        Show(First);
        Show(Second);
        Show(Known);
        Assert.That(heard, Is.EqualTo(new[] { Known }));
        Read();
        Assert.That(heard, Is.EqualTo(new[] { Known, First }));
        tutorial.OnCompleted += () => Show(Unwritten);
        Read();
        Assert.That(heard, Is.EqualTo(new[] { Known, First, Second, Unwritten }), "also whoever asks within an answer");
        Assert.That((tutorial.IsTutorialShowing(), room.Hero.IsInvincible()), Is.EqualTo((false, false)));

        DataBase.Current.GetTutorial().Uncomplete(First);
        Show(First);
        Assert.That(room.Hero.IsInvincible());
        room.Hero.NoDamage = true;   // the end of a boss's room does the same
        Read();
        Assert.That(room.Hero.IsInvincible(), "a lesson takes nothing from him that others gave");

        void Show(int id)
        {
            tutorial.OnCompleted += () => heard.Add(id);
            tutorial.ShowTutorial(id);
        }

        void Read()
        {
            tutorial.dialogue.OnTap();
            tutorial.dialogue.OnTap();
            room.Game.Step(0.1);
        }
    }

    [Test]
    public void Every_fever_has_its_film()
    {
        var popup = room.Game.PlaceView<UIPopupFeverInfo>();
        foreach (var row in DataBase.Current.Tables.GetRows<RowFeverNew>())
        {
            popup.Open();
            popup.SetUp(row.Id, row.Star);
            room.Game.Step(0.1);
            Assert.That((popup.video.Picture is Film, popup.loading.ActiveSelf), Is.EqualTo((true, false)), row.Video);
            popup.Close();
            Assert.That(popup.video.Picture, Is.Null);
        }
    }

    [Test]
    public void Every_hint_of_the_guide_has_its_film_or_picture()
    {
        var popup = room.Game.PlaceView<UIPopupGuideQuest>();
        foreach (var row in DataBase.Current.Tables.GetRows<RowGuideQuest>())
        {
            popup.Open();
            popup.SetUp(row.Id);
            room.Game.Step(0.1);
            Assert.That((popup.video.Picture is Film || popup.texture.IsLive, popup.loading.ActiveSelf), Is.EqualTo((true, false)), $"{row.Id}");
            popup.Close();
        }
    }

    [Test]
    public void Escape_pauses_the_run_and_goes_on_with_it()
    {
        foreach (var isPaused in new[] { true, false })
        {
            room.Game.Runtime.Input.Tap(Key.Escape);
            room.Game.Step(0.5);
            Assert.That((room.Game.Runtime.Clock.TimeScale, room.Game.Framework.GetUIManager().HasOpenPopup()), Is.EqualTo((isPaused ? 0 : 1, isPaused)));
        }
    }

    [Test]
    public void Whoever_ends_the_pause_by_a_tap_can_steer_from_the_same_place_at_once()
    {
        var (thumb, start) = (new Vector2(150, 500), room.Hero.Transform.Position);
        room.Game.Runtime.Input.Tap(Key.Escape);
        room.Game.Step(0.5);
        room.Game.Runtime.Input.Tap(thumb);
        room.Game.Step(0.1);
        room.Game.Runtime.Input.Press(thumb);
        room.Game.Runtime.Input.MoveTo(thumb + new Vector2(100, 0));
        room.Game.Step(0.5);
        Assert.That(room.Hero.Transform.Position.X, Is.GreaterThan(start.X + 1));
    }

    [Test]
    public void A_run_is_given_up_only_after_a_question()
    {
        var pause = room.Game.Framework.GetUIManager().FindPopup<UIPopupSettingDungeon>()!;
        pause.Open();
        room.Game.Step(0.5);
        room.Game.Tap(pause.button_exit);
        var question = room.Game.Framework.GetUIManager().FindPopup<UIPopupMessageBox>()!;
        Assert.That(question.text_message.LabelKey, Is.EqualTo("GiveUpDungeon"));
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.Zero, "the fight waits for the answer");
        question.button_cancel.Click();
        room.Game.Step(0.1);
        Assert.That(room.Game.Runtime.Clock.TimeScale, Is.EqualTo(1));
        Assert.That(DataBase.Current.GetDungeon().IsFailed(), Is.False);
    }

    [Test]
    public void Whoever_only_looks_on_counts_as_gone_in_the_pause_alone()
    {
        room.Game.Step(61);
        var isGone = room.Game.Runtime.Input.IsAbandoned;
        room.Game.Runtime.Input.Tap(Key.Escape);
        room.Game.Step(61);
        Assert.That((isGone, room.Game.Runtime.Input.IsAbandoned), Is.EqualTo((false, true)));
    }

    [Test]
    public void What_hangs_on_the_hero_stays_on_him()
    {
        var magazine = room.Game.Find<UIFixedWeaponMagazine>()!;
        var (place, camera) = (room.Hero.Transform.Position, room.Game.Find<AGameCamera>()!);
        camera.UseDungeonCamera();
        room.Game.Runtime.Input.Keys.Set(Key.D, true);
        for (var i = 0; i < 60; i++)
        {
            room.Game.Step();
            if (i % 20 == 0)
                camera.ShakeAt(room.Hero.Transform.Position, 1);
            var bone = room.Hero.GetBone(BoneType.UIMagazine)!.GetScreenPosition();
            Assert.That(Vector3.Distance(magazine.Transform.Position, bone), Is.LessThan(0.01f), $"frame {i}");
        }
        Assert.That(room.Hero.Transform.Position.X, Is.GreaterThan(place.X + 1));
    }

    [Test]
    public void A_quiet_screen_leaves_no_garbage()
    {
        room.Game.Step(5);
        // Now and then the game asks the cloud for news. In the frames between it must allocate nothing.
        Assert.That(Enumerable.Range(0, 60).Min(_ => MeasureFrames(3)), Is.Zero);

        long MeasureFrames(int count)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < count; i++)
                room.Game.Step();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
