using System.Numerics;
using Engine.Input;
using Game.Fights.Characters;
using Game.Play;
using Game.Play.Runs;
using Game.Rooms;
using Game.Sound;
using Game.Tests.Data;
using Game.Tests.Rooms;
using Game.UI.Battle;
using Game.UI.Battle.Quests;
using Game.UI.Pages;
using Game.UI.Results;
using ListenProgram;

namespace Game.Tests.Play;

/// <summary>Tests the end of a run, from the last room to the lobby.</summary>
public sealed class RunEndTests
{
    private PlayedRoom room = null!;

    private static DataBase Data => DataBase.Current;

    private static int NewStar => Runtime.Current.Settings.GetInt(StoredNotes.NewStar);

    private UIPageDungeonReward Result => room.Game.Framework.GetUIManager().FindPage<UIPageDungeonReward>()!;

    [SetUp]
    public void Enter() => room = new PlayedRoom("crypts-chest");

    [TearDown]
    public void Leave() => room.Dispose();

    [TestCase(0, true, ExpectedResult = "clear first-try in-time")]
    [TestCase(0, false, ExpectedResult = "clear in-time")]
    [TestCase(600, true, ExpectedResult = "clear first-try")]
    public string Stars_are_for_clearing_for_the_first_try_and_for_speed(int lateSec, bool isFirstTry)
    {
        if (!isFirstTry)
            Data.GetDungeon().Retry();
        Pass(lateSec);
        Clear();
        var stars = Data.GetWorldMap().GetDungeonStar(1);
        Assert.That(Data.GetRecord().GetRecord(RecordType.StarCount, 0), Is.EqualTo(Data.GetWorldMap().GetTotalStars()).And.Positive, "quests ask for it");
        Assert.That((Result.uiStarDetail.star2.ActiveInHierarchy, Result.uiStarDetail.star3.ActiveInHierarchy), Is.EqualTo((stars.HasStar2(), stars.HasStar3())));
        Assert.That(Result.nextBigButton.Entity.ActiveInHierarchy && !Result.retryButton.Entity.ActiveInHierarchy);
        ComeBackToResult();
        Assert.That(NewStar, Is.EqualTo(1));
        Data.GetDungeon().SetEnd(false);
        StageBegin.Save(room.Mode);
        Assert.That(NewStar, Is.Zero, "in the next run it is an old one");
        return (stars.HasStar1() ? "clear" : "") + (stars.HasStar2() ? " first-try" : "") + (stars.HasStar3() ? " in-time" : "");
    }

    [TestCase(0, ExpectedResult = false)]
    [TestCase(600, ExpectedResult = true)]
    public bool Whoever_beats_his_own_time_reads_so(int before)
    {
        if (before > 0)
            Data.GetWorldMap().BookRun(1, before, isFirstTry: true);
        Clear();
        room.Game.Step(1);
        var isTold = Result.record.ActiveInHierarchy;
        ComeBackToResult();
        room.Game.Step(1);
        Assert.That(Result.record.ActiveInHierarchy, Is.EqualTo(isTold), "also after a restart");
        return isTold;
    }

    [Test]
    public void No_run_of_another_device_is_told_as_the_best_time_of_this_one()
    {
        Data.GetWorldMap().BookRun(1, 1, isFirstTry: true);
        Pass(3);
        Clear();
        Runtime.Current.Settings.SetInt(StoredNotes.BestTime, 1);   // noted here after an earlier run; this one was played elsewhere
        ComeBackToResult();
        room.Game.Step(1);
        Assert.That(Result.record.ActiveInHierarchy, Is.False);
    }

    [TestCase(2101, ExpectedResult = 0)]
    [TestCase(2105, ExpectedResult = 1)]
    public int A_fine_gun_that_he_keeps_stands_out_from_his_loot(int gun)
    {
        using var folder = new TemporaryFolder();
        var path = Path.Combine(folder.Path, "result.wav");
        room.Game.Runtime.Scenes.Persistent.Add(room.Game.Framework.SetService(SoundKit.BuildManager()).Entity);
        room.Game.Run(room.Mode.ChangeFixedWeapon(gun, 0));
        using (new Recorder(room.Game.Runtime.Sound, path))
        {
            Clear();
            Result.SetUp(60);
            room.Game.Step(3);
        }
        Assert.That(new Recording(path, 100).Plays.Count(play => play.Sound == "summon-s"), Is.EqualTo(gun == 2105 ? 1 : 0), "also when the result is shown twice");
        return room.Game.FindAll<UIReward>().Count(cell => cell.goNew.ActiveInHierarchy);
    }

    [Test]
    public void The_loot_comes_home_and_the_next_dungeon_opens()
    {
        room.Mode.AddRunItem(ItemIds.Gold, 1000);
        var scrap = Data.GetLobby().GetInventory().GetAmount(ItemIds.Scrap);
        Clear();
        Result.SetUp(60);
        room.Game.Step(3);
        var loot = room.Game.FindAll<UIReward>().Where(cell => cell.Entity.ActiveInHierarchy).Select(cell => cell.nameText.Content);
        Assert.That(loot, Is.EqualTo(new[] { RowText.GetText("ItemName_9903") }), "shown twice, and still there once");
        var far = room.Hero.GetPosition() + new Vector3(6, 0, 0);
        room.Mode.SpawnGold(200, far, far);   // this gold is still in the air when the player leaves
        Result.nextBigButton.Click();
        room.Mode.SpawnGold(1, room.Hero.GetPosition(), room.Hero.GetPosition());   // gold from a monster that dies only now
        room.Mode.CollectAll();
        room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode() is LobbyMode, 20);
        Assert.That(Data.GetDungeon().IsInProgress(), Is.False);
        Assert.That(Data.GetLobby().GetInventory().GetAmount(ItemIds.Scrap) - scrap, Is.EqualTo(Configs.Current.GetExchangeAmount(1200)).And.Positive);
        Assert.That(Data.GetRecord().GetRecord(RecordType.TopDungeon, 0), Is.EqualTo(1));
        Assert.That(room.Game.Runtime.Settings.GetInt("NextDungeon"), Is.EqualTo(2));
    }

    [Test]
    public void Who_falls_may_get_up_once_and_who_gives_up_may_not()
    {
        Fall();
        Assert.That(Result.retryButton.Entity.ActiveInHierarchy && Result.nextButton.Entity.ActiveInHierarchy);
        room.Mode.RetryDungeon();
        WaitForHero();
        Assert.That(Data.GetDungeon().IsFailed(), Is.False);
        room.Game.Step(1);
        Fall();
        Assert.That(Result.retryButton.Entity.ActiveInHierarchy, Is.False, "one retry is all there is");
    }

    [Test]
    public void The_player_sees_his_hero_fall_before_the_result()
    {
        room.Mode.Player!.Hit(new HitInfo { Damage = 1_000_000 });
        room.Game.Step(0.8);
        Assert.That((Result.Entity.ActiveInHierarchy, room.Game.Runtime.Clock.TimeScale), Is.EqualTo((false, 0.3f)));
        room.Game.Step(1);
        Assert.That((Result.Entity.ActiveInHierarchy, room.Game.Runtime.Clock.TimeScale), Is.EqualTo((true, 1f)));
    }

    [Test]
    public void The_helicopter_fetches_the_hero_before_the_result_and_he_does_not_jump()
    {
        room.Mode.ClearDungeon(helicopter: false).Forget();
        var (before, farthest) = (room.Hero.Transform.Position, 0f);
        while (!Result.Entity.ActiveInHierarchy && room.Mode.HelicopterCutScene!.IsFetching)
        {
            room.Game.Step();
            farthest = MathF.Max(farthest, Vector3.Distance(room.Hero.Transform.Position, before));
            before = room.Hero.Transform.Position;
        }
        Assert.That(Result.Entity.ActiveInHierarchy, Is.False);
        Assert.That(farthest, Is.Positive.And.LessThan(0.06f));
        WaitForResult();
        room.Game.Step(1);
        Assert.That(room.Hero.Entity.ActiveInHierarchy, Is.False, "he has left");
    }

    [Test]
    public void A_result_is_answered_once()
    {
        Fall();
        room.Mode.RetryDungeon();
        Result.nextButton.Click();   // clicks before the next try covers the button
        WaitForHero();
        Assert.That((Data.GetDungeon().IsInProgress(), Data.GetRecord().GetRecord(RecordType.TopDungeon, 0)), Is.EqualTo((true, 0)));
        room.Game.Step(1);
        foreach (var defeat in new[] { StoredNotes.Defeat, StoredNotes.DefeatInWorld2 })
            room.Game.Runtime.Settings.SetInt(defeat, 1);   // from an earlier run, after which he did not wait for advice
        Clear();
        Result.nextBigButton.Click();
        Result.nextBigButton.Click();
        Assert.That(new[] { StoredNotes.Defeat, StoredNotes.DefeatInWorld2 }.Any(room.Game.Runtime.Settings.Has), Is.False, "who has won needs no advice");
        Assert.That(room.Game.Runtime.Settings.GetInt(StoredNotes.Defeats), Is.Zero);
    }

    [Test]
    public void A_dungeon_that_was_won_before_opens_no_other()
    {
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 1);
        Clear();
        room.Mode.Reward();
        Assert.That(room.Game.Runtime.Settings.Has("NextDungeon"), Is.False);
    }

    [TestCase("crypts-crossing", "FailedDungeon")]
    [TestCase("waffle-puddles", "FailedDungeon2")]
    public void A_defeat_leaves_word_for_the_map(string map, string note)
    {
        room.Dispose();
        room = new PlayedRoom(map);
        room.Mode.GiveUpDungeon();
        room.Game.RunUntil(() => room.Mode.GetCurrentPage() is PageDungeonResult, 20);
        room.Mode.Reward();
        Assert.That(room.Game.Runtime.Settings.GetInt(note), Is.EqualTo(1));
    }

    [Test]
    public void The_gold_of_a_relic_comes_home_only_after_a_won_fight([Values] bool hasWon, [Values] bool givesUp)
    {
        const int Found = 100;
        const int PiggyBank = 6024;
        room.Dispose();
        room = new PlayedRoom("crypts-crossing");
        Data.GetLobby().GetInventory().AddItem(PiggyBank, 1);
        Data.GetLobby().GetHeroDatas().GetHero(Data.SelectedHero).GetRelicSlot(0).Equip(PiggyBank);
        var gift = ((ILeadsHero)room.Mode).PackForRun()!.Value.Gold;
        Data.GetDungeon().GetInventory().AddItem(ItemIds.Gold, gift + Found);
        if (hasWon)
            room.Mode.ClearRoom();
        if (givesUp)
            room.Mode.GiveUpDungeon();
        else
            room.Mode.Fail(giveUp: false);
        var before = Data.GetLobby().GetInventory().GetAmount(ItemIds.Scrap);
        Data.Reward();
        Assert.That((gift, Data.GetLobby().GetInventory().GetAmount(ItemIds.Scrap) - before), Is.EqualTo((100, Configs.Current.GetExchangeAmount(hasWon ? gift + Found : Found))));
    }

    [Test]
    public void What_is_won_stays_so_while_its_end_is_shown([Values] bool isLastStage)
    {
        var end = isLastStage ? room.Mode.ClearDungeon(helicopter: true) : room.Mode.NextStage();
        room.Mode.GiveUpDungeon();
        room.Mode.TimeOver();
        room.Game.Framework.GetUIManager().FindPage<UIPageDungeon>()!.menuButton.Click();
        room.Mode.ClearDungeon(helicopter: true).Forget();
        room.Game.Run(end);
        Assert.That((Data.GetDungeon().IsFailed(), Data.GetRecord().GetRecord(RecordType.ClearStage, 0)), Is.EqualTo((false, 1)));
        Assert.That(room.Game.Runtime.Settings.Has("GiveUp"), Is.False);
    }

    [TestCase(ItemGrade.A, false)]
    [TestCase(ItemGrade.S, true)]
    public void A_rare_gun_that_the_player_lacks_comes_home_with_him(ItemGrade grade, bool comes)
    {
        var (items, gun) = (Data.GetLobby().GetInventory(), WeaponNewQueries.GetWeaponsByCategoryGrade(Data.Tables, WeaponCategory.Fixed, grade).First().Id);
        items.RemoveItem(gun, items.GetAmount(gun));
        Data.GetDungeon().GetHero().GetFixedWeapon().SetId(gun);
        Clear();
        room.Game.Step(1);
        Assert.That(room.Game.FindAll<UIReward>().Count(cell => cell.Entity.ActiveInHierarchy), Is.EqualTo(comes ? 1 : 0));
        Result.nextBigButton.Click();
        room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode() is LobbyMode, 20);
        Assert.That(items.FindItem(gun).IsOwned(), Is.EqualTo(comes));
    }

    [Test]
    public void The_hard_way_through_a_stage_counts_and_brings_its_prize([Values] bool isHard, [Values] bool isLastStage)
    {
        if (isLastStage)
            Data.GetDungeon().NextStage();
        CurrentSave.Data.dungeon!.stage.hardReward = new RewardData { ItemId = ItemIds.Cash, Amount = 7 };
        Data.GetDungeon().GetStage().BuildStage(isHard);
        if (isLastStage)
            Clear();
        else
            room.Game.Run(room.Mode.NextStage());
        Assert.That((Data.GetRecord().GetRecord(RecordType.ClearHardStage, 0), Data.GetDungeon().GetInventory().GetAmount(ItemIds.Cash)),
            Is.EqualTo(isHard ? (1, 7) : (0, 0)));
    }

    [Test]
    public void Whoever_closes_the_game_while_his_victory_is_shown_comes_back_to_it_and_does_not_win_again()
    {
        Data.GetDungeon().NextStage();
        Data.GetDungeon().GetStage().SetUpReadyRoom(ItemIds.Cash, 7);
        Data.GetDungeon().GetStage().BuildStage(isHard: true);
        room.Game.PlaceView<UIHardReward>();
        room.Mode.ClearDungeon(helicopter: true).Forget();
        room.Game.Step(1);   // the prize is shown for two seconds
        room.Game.Framework.Change<DungeonMode>();   // enters the run again, like the next start of the game
        WaitForResult();
        Assert.That((Data.GetRecord().GetRecord(RecordType.ClearDungeon, 0), Data.GetDungeon().GetInventory().GetAmount(ItemIds.Cash)), Is.EqualTo((1, 7)));
    }

    [Test]
    public void Behind_his_result_the_hero_stands_still_even_when_he_came_running()
    {
        room.Game.Runtime.Input.Keys.Set(Key.D, true);
        room.Game.Step(0.1);
        Clear();
        room.Game.Runtime.Input.Keys.Set(Key.D, false);
        room.Game.Step(0.5);
        var place = room.Hero.Transform.Position;
        room.Game.Step(1);
        Assert.That(room.Hero.Transform.Position, Is.EqualTo(place));
    }

    [Test]
    public void A_stage_is_entered_through_one_gate()
    {
        room.Mode.EnterHard();
        room.Mode.EnterNormal();
        room.Mode.GiveUpDungeon();
        Assert.That((Data.GetDungeon().GetStage().IsHard(), Data.GetDungeon().IsFailed()), Is.EqualTo((true, false)));
    }

    [Test]
    public void Who_falls_on_the_threshold_sees_his_result_and_no_other_room()
    {
        room.Game.PlaceView<UIFade>();
        var place = room.Mode.GetRoomRoot();
        room.Mode.MoveThroughDoor(DoorType.West);
        Fall();
        Assert.That(room.Mode.GetRoomRoot(), Is.SameAs(place));
    }

    [Test]
    public void A_relic_brings_the_hero_back_once_unless_the_player_gives_up([Values] bool givesUp)
    {
        const int Revival = 6021;
        Data.GetLobby().GetInventory().AddItem(Revival, 1);
        Wear(Revival);   // with four of these relics the revival is certain
        Assert.That(room.Hero.Stats.GetRelicValue(RelicActionType.Revival), Is.GreaterThan(1));
        room.Hero.Dead();
        Wear(0);
        room.Hero.Dead();   // the hero dies a second time before he has got up
        if (givesUp)
            room.Mode.GiveUpDungeon();
        room.Game.Step(1.5);
        room.Hero.Hit(new HitInfo { Damage = 1e9f });   // after a revival the hero cannot be hurt for a moment
        Assert.That((Data.GetDungeon().IsFailed(), Data.GetDungeon().CanRevive()), Is.EqualTo((givesUp, givesUp)));

        void Wear(int relic)
        {
            var (heroes, id) = (Data.GetLobby().GetHeroDatas(), Data.GetDungeon().GetHero().GetId());
            for (var slot = 0; slot < 4; slot++)
            {
                heroes.OpenRelicSlot(slot);
                heroes.GetHero(id).GetRelicSlot(slot).Equip(relic);
            }
            room.Hero.Stats.Calculate(id);
        }
    }

    [Test]
    public void Every_defeat_tells_who_won_and_how_to_win_next_time()
    {
        room.Hero.NoDamage = false;
        room.Hero.Hit(new HitInfo { Damage = 1e9f, HitPoint = room.Hero.GetPosition(), Direction = Vector3.UnitX });
        WaitForResult();
        Assert.That((Result.defeat.words.ActiveInHierarchy, Result.defeat.tip.LabelKey), Is.EqualTo((true, "MonsterTip_Trap")));
        foreach (var monster in Data.Tables.GetRows<RowMonsterNew>())
        {
            foreach (var weapon in new[] { monster.WeaponId1, monster.WeaponId2, monster.WeaponId3 }.Where(id => Data.Tables.FindWeaponNew(id).Damage > 0))
            {
                Result.defeat.SetUp(null, weapon);
                Assert.That(Result.defeat.winnerName.Content + Result.defeat.tip.Content, Does.Not.Contain("???"), monster.Path);
                Assert.That(Result.defeat.tip.LabelKey, Is.Not.EqualTo("MonsterTip_Trap"));
            }
        }
    }

    [Test]
    public void A_run_is_cleared_once_whenever_the_game_is_closed()
    {
        Clear();
        ComeBackToResult();
        Assert.That((Data.GetDungeon().IsFailed(), Data.GetRecord().GetRecord(RecordType.ClearDungeon, 0)), Is.EqualTo((false, 1)));
        room.Mode.MoveThroughDoor(DoorType.West);
        room.Game.Step(1);
        Assert.That(room.Mode.GetCurrentPage(), Is.InstanceOf<PageDungeonResult>());
    }

    [Test]
    public void Whoever_comes_back_to_his_defeat_has_fallen_once()
    {
        Data.GetRecord().SetRecord(RecordType.PlayerDead, 0);
        room.Hero.NoDamage = false;
        room.Hero.Hit(new HitInfo { Damage = 1e9f });
        WaitForResult();
        ComeBackToResult();
        Assert.That((Data.GetDungeon().GetHero().GetHealth(), Data.GetRecord().GetRecord(RecordType.PlayerDead, 0)), Is.EqualTo((0, 1)));
    }

    [Test]
    public void A_run_that_was_given_up_stays_so()
    {
        room.Mode.GiveUpDungeon();
        WaitForResult();
        Assert.That(Result.retryButton.Entity.ActiveInHierarchy, Is.False);
        ComeBackToResult();
        Assert.That(Result.retryButton.Entity.ActiveInHierarchy, Is.False);
        Data.ClearDungeonData();   // the game does this when a run cannot be entered any more
        Data.StartDungeonRun(1, Data.Tables.FindDungeon(1).StartStage);
        room.Game.Framework.EnterDungeon();
        room.Game.RunUntil(() => InRoom, 30);
        Assert.That(room.Game.Runtime.Settings.Has("GiveUp"), Is.False, "another run, another try");
    }

    [Test]
    public void A_timed_quest_pays_once_and_only_in_time([Values] DynamicQuestType type, [Values] bool isInTime)
    {
        var row = Data.Tables.FindRow<RowDynamicQuest>(row => row.Type == type);
        var quest = Data.Tables.FindQuest(row.QuestId);
        var prize = ItemDropQueries.RollDrops(Data.Tables, quest.Reward).Single();
        Data.GetDungeon().GetDynamicQuest().Start(row.Id, isInTime ? row.LimitSec : 0.5f);
        room.Game.Framework.GetUIManager().FindObject<UIDynamicQuest>()!.Open();
        room.Game.Step(1);
        Assert.That(Data.GetDungeon().GetDynamicQuest().IsActive(), Is.EqualTo(isInTime));
        if (quest.QuestType != RecordType.ClearDungeon)
            Data.GetRecord().AddRecord(quest.QuestType, quest.Condition);
        room.Game.Step(1);
        Clear();
        Assert.That(Data.GetDungeon().GetInventory().GetAmount(prize.Id), Is.EqualTo(isInTime ? prize.Amount : 0));
        Assert.That(Data.GetDungeon().GetDynamicQuest().IsActive(), Is.False);
    }

    [TestCase(DynamicQuestType.Stage, true)]
    [TestCase(DynamicQuestType.Stage, false)]
    [TestCase(DynamicQuestType.Dungeon, false)]
    public void The_quest_of_a_stage_is_over_with_it_and_that_of_a_dungeon_goes_on(DynamicQuestType type, bool isDone)
    {
        var row = Data.Tables.FindRow<RowDynamicQuest>(row => row.Type == type);
        var quest = Data.Tables.FindQuest(row.QuestId);
        var prize = ItemDropQueries.RollDrops(Data.Tables, quest.Reward).Single();
        var timed = Data.GetDungeon().GetDynamicQuest();
        timed.Start(row.Id, row.LimitSec);
        room.Game.Framework.GetUIManager().FindObject<UIDynamicQuest>()!.Open();
        room.Game.Step(0.1);
        if (isDone)
            Data.GetRecord().AddRecord(quest.QuestType, quest.Condition);
        room.Game.Run(room.Mode.NextStage());
        Assert.That((Data.GetDungeon().GetInventory().GetAmount(prize.Id), Data.GetDungeon().GetDynamicQuest().IsActive()), Is.EqualTo((isDone ? prize.Amount : 0, type == DynamicQuestType.Dungeon)));
    }

    [Test]
    public void Only_play_counts_for_the_time_of_a_run()
    {
        var pause = room.Game.Framework.GetUIManager().FindPopup<UIPopupSettingDungeon>()!;
        var played = Data.GetDungeon().GetPlaySec();
        pause.Open();
        room.Game.Step(10);
        pause.Close();
        room.Game.Runtime.Application.SetFocus(false);
        room.Game.Step(10);   // the player looks at another window
        room.Game.Runtime.Application.SetFocus(true);
        Fall();
        room.Game.Step(10);   // the player looks at his result
        Data.SaveNow();
        Assert.That(Data.GetDungeon().GetPlaySec(), Is.EqualTo(played).Within(2));
        room.Mode.RetryDungeon();
        WaitForHero();
        played = Data.GetDungeon().GetPlaySec();
        room.Game.Step(5);
        Assert.That(Data.GetDungeon().GetPlaySec(), Is.EqualTo(played + 5).Within(1));
    }

    [Test]
    public void What_is_done_after_midnight_counts_for_the_new_day_and_the_new_week()
    {
        var dungeons = Data.Tables.GetRows<RowDailyQuest>().Single(row => Data.Tables.FindQuest(row.QuestId).QuestType == RecordType.ClearDungeon).QuestId;
        Data.GetRecord().SetRecord(RecordType.TopRoguelike, 8);
        room.Game.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(8));
        room.Game.Step(0.1);
        Data.GetRecord().SetRecord(RecordType.TopRoguelike, Data.GetRecord().GetRecord(RecordType.TopRoguelike, 0) + 1);   // as if the first floor of the tower had been cleared
        Clear();
        Data.RefreshOnLogin();   // the lobby does this when the player comes home
        Assert.That((Data.GetQuest().GetQuest(dungeons).GetProgress(), Data.GetRecord().GetRecord(RecordType.TopRoguelike, 0)), Is.EqualTo((1, 1)));
    }

    // Lets real time pass, while hardly anything moves in the game.
    private void Pass(int seconds)
    {
        room.Game.Runtime.Clock.TimeScale = 0.001f;
        for (var i = 0; i < seconds * 10; i++)
            room.Game.Runtime.RunFrame(0.1);
        room.Game.Runtime.Clock.TimeScale = 1;
    }

    private bool InRoom => room.Game.Framework.GetCurrentMode()?.GetCurrentPage() is PageDungeon;

    private void WaitForHero() =>
        room.Game.RunUntil(() => room.Game.Framework.GetCurrentMode() is DungeonMode { Player: { } hero } && hero.GetHp() > 0 && InRoom, 30);

    // Enters the run again, like the next start of the game.
    private void ComeBackToResult()
    {
        room.Game.Framework.EnterDungeon();
        room.Game.Step(2);
        WaitForResult();
    }

    private void Clear()
    {
        room.Mode.ClearDungeon(helicopter: true).Forget();
        WaitForResult();
    }

    private void Fall()
    {
        room.Hero.NoDamage = false;
        room.Hero.Dead();
        WaitForResult();
    }

    private void WaitForResult()
    {
        room.Game.RunUntil(() => room.Game.Framework.GetUIManager().FindIfThere<UIPageDungeonReward>()?.Entity.ActiveInHierarchy == true, 30);
        room.Game.Step(0.1);
    }
}
