/*
 * Checks how a run behaves from its start to its reward: what rooms remember, how time, quests and
 * failure are kept, what reaches the stored save, and what the lobby gains. The base class
 * supplies a new player's save, which is already in the tutorial run, so some tests work on that
 * run directly while others call Save.Reward first and then start the dungeon they need. Gains are
 * measured as differences, with the lobby amount read before the reward and again after it. Most
 * steps call the data directly; only the reward page and the change of focus go through the
 * running game.
 */
using System.Globalization;
using Game.UI.Results;

namespace Game.Tests.Data;

public sealed class RunTests : NewPlayerTests
{
    /// <summary>
    /// The item whose lobby amount shows that a run has paid out. RandomPlay puts a different id,
    /// 9001, into the run's own inventory, so a rise here has to come with the reward.
    /// </summary>
    private const int LobbyGold = 9903;

    /// <summary>
    /// Asks the save again at each use, so it follows along when a test starts another run.
    /// </summary>
    private DungeonDataWrapper Run => Save.GetDungeon();

    [Test]
    public void Every_dungeon_can_be_played_to_its_end()
    {
        // The fixed seed repeats the same draws, so a failure can be played again.
        var play = new RandomPlay(Save, new Random(1));
        // The tutorial has to be over before the loop starts dungeons of its own.
        play.FinishRun();
        foreach (var dungeon in Save.Tables.GetRows<RowDungeon>())
        {
            var gold = Inventory.GetAmount(LobbyGold);
            play.StartRun(dungeon);
            Assert.That((Run.IsInProgress(), Run.GetStage().GetDungeon()), Is.EqualTo((true, dungeon.Id)));
            play.FinishRun();
            Assert.That(Inventory.GetAmount(LobbyGold), Is.GreaterThan(gold), $"dungeon {dungeon.Id} has brought nothing");
        }
    }

    [Test]
    public void What_happened_in_a_room_stays_with_it_until_the_stage_is_built_anew()
    {
        var stage = Run.GetStage();
        Assert.That(stage.IsFirstAfterEnter());
        // Chest 7 is opened twice and shop slot 1 filled twice on purpose: a repeated call must
        // neither throw nor undo the first.
        stage.GetChest().Open(7);
        stage.GetChest().Open(7);
        stage.GetShop().AddShopItem(1, 3, 101);
        stage.GetShop().AddShopItem(1, 3, 102);
        stage.GetShop().FindShopItem(1).SetSoldOut();
        stage.GetItemSpawner().AddSpawnItem(2, 201);
        stage.GetNpc().MarkUsed();

        // Going right enters the next room by its west door. The same ids are looked up there and
        // must be unknown, then known again after the way back.
        stage.MoveRight();
        Assert.That((stage.GetChest().IsOpened(7), stage.GetShop().FindShopItem(1).IsValid(), stage.GetItemSpawner().FindSpawnItem(2).IsValid()), Is.EqualTo((false, false, false)));
        Assert.That((stage.GetNpc().IsAvailable(), stage.GetEnterDoor(), stage.IsFirstAfterEnter()), Is.EqualTo((true, DoorType.West, false)));
        stage.MoveLeft();
        Assert.That((stage.GetChest().IsOpened(7), stage.GetShop().FindShopItem(1).IsSoldOut(), stage.GetNpc().IsAvailable()), Is.EqualTo((true, true, false)));
        Assert.That(stage.GetItemSpawner().FindSpawnItem(2).IsTaken(), Is.False);
        // The hero is back in column 0, so another step left has to throw and leave the position
        // as it was.
        Assert.That(stage.MoveLeft, Throws.InvalidOperationException.With.Message.EqualTo("Can not move Left"));
        Assert.That(stage.GetPosX(), Is.Zero);

        // Building the stage anew has to forget the opened chest and the used person, although the
        // hero never left the run.
        stage.BuildStage(isHard: true);
        Assert.That((stage.GetChest().IsOpened(7), stage.GetNpc().IsAvailable(), stage.IsHard()), Is.EqualTo((false, true, true)));
    }

    [Test]
    public void No_room_takes_what_lies_in_the_one_beside_above_or_below_it()
    {
        // One id serves for the things in all four rooms, so a room that reads its neighbour's
        // entry is found out.
        const int Thing = 5;
        Save.Reward();
        Save.StartDungeonRun(3, Save.Tables.FindDungeon(3).StartStage);
        var stage = Run.GetStage();
        // Goes to the corner at 0, 0, because the laps below need a square of four rooms to the
        // right of it and beneath it.
        while (stage.GetPosX() > 0)
            stage.MoveLeft();
        while (stage.GetPosY() > 0)
            stage.MoveUp();
        // Each lap visits (1,0), (1,1), (0,1) and (0,0). The first expects empty rooms and fills
        // them; the second expects in each exactly what was left there. The corner is filled last,
        // since the lap starts by leaving it.
        foreach (var isNew in new[] { true, false })
        {
            foreach (var go in new[] { stage.MoveRight, stage.MoveDown, stage.MoveLeft, stage.MoveUp })
            {
                go();
                var (chest, shop, things, person) = (stage.GetChest(), stage.GetShop(), stage.GetItemSpawner(), stage.GetNpc());
                Assert.That((chest.IsOpened(Thing), shop.FindShopItem(Thing).IsValid(), things.FindSpawnItem(Thing).IsValid(), things.FindLoose().Count), Is.EqualTo((!isNew, !isNew, !isNew, isNew ? 0 : 1)));
                // TryEmpty is a check and a change at once: it succeeds on the first lap and
                // thereby makes the second lap's call return false.
                Assert.That((things.TryEmpty(Thing), person.IsAvailable()), Is.EqualTo((isNew, isNew)));
                if (!isNew)
                    continue;
                chest.Open(Thing);
                shop.AddShopItem(Thing, 3, 101);
                things.AddSpawnItem(Thing, 201);
                things.AddLoose(202);
                person.MarkUsed();
            }
        }
    }

    [Test]
    public void A_timed_quest_asks_for_as_much_when_it_comes_again()
    {
        // A condition of 0 would leave nothing to fulfil, and the quest could not be seen open
        // before it is completed.
        var row = Save.Tables.FindRow<RowDynamicQuest>(row => Save.Tables.FindQuest(row.QuestId) is { QuestType: not RecordType.ClearDungeon, Condition: > 0 });
        var quest = Save.Tables.FindQuest(row.QuestId);
        for (var time = 1; time <= 2; time++)
        {
            // The records of the first pass are still there in the second. With a condition of 5,
            // the quest must be open again after this call and need 5 more, not count the old 5.
            Run.GetDynamicQuest().Start(row.Id, row.LimitSec);
            Assert.That(Save.GetQuest().GetQuest(quest.Id).IsCompleted(), Is.False);
            Save.GetRecord().AddRecord(quest.QuestType, quest.Condition);
            Assert.That(Save.GetQuest().GetQuest(quest.Id).IsCompleted());
            Run.GetDynamicQuest().Fail();   // the quest fails although it was just completed, because the stage has ended
        }
    }

    [Test]
    public void Only_time_in_the_run_counts()
    {
        // Of the 90 seconds that pass, the 30 between the save and ResumePlayClock must drop out,
        // so the clock ends at played + 10 and not played + 40. The next stage then carries the
        // total on.
        Game.Step(seconds: 50);
        var played = Run.GetPlaySec();
        Save.SaveNow();
        Game.Step(seconds: 30);
        Run.ResumePlayClock();   // the player has come back, and the time without him does not count
        Game.Step(seconds: 10);
        Assert.That(Run.GetPlaySec(), Is.EqualTo(played + 10).Within(1));
        Run.NextStage();
        Assert.That((Run.GetPlaySec(), Run.GetStage().HasMap(), Run.GetStage().GetEnterDoor()), Is.EqualTo((played + 10, false, DoorType.Close)));
    }

    [Test]
    public void Whoever_closes_the_game_after_a_lost_fight_has_still_lost_it()
    {
        // During a fight the stored run keeps the health from before it, so closing the game
        // restarts the room. SetFailed has to store the present state at once, or closing the game
        // would undo the defeat.
        Run.BeginFight();
        Run.GetHero().SetHealth(1);
        Assert.That(Run.FindStored()!.hero.health, Is.Not.EqualTo(1), "in the midst of it the room begins anew");
        Run.SetFailed();
        Assert.That((Run.FindStored()!.isFailed, Run.FindStored()!.hero.health), Is.EqualTo((true, 1f)));
    }

    [Test]
    public void A_side_run_is_over_for_whoever_closes_the_game_and_goes_on_for_whoever_comes_back()
    {
        Save.Reward();   // ends the tutorial
        Save.StartDungeonRun(701, Save.Tables.FindDungeon(701).StartStage);
        // Losing focus writes the run as ended, while the run in memory stays open. Once focus is
        // back, the next save has to overwrite that mark.
        Game.Runtime.Application.SetFocus(false);
        Assert.That((new LocalSave().Read().dungeon!.isEnd, Run.IsEnd()), Is.EqualTo((true, false)), "what ends behind another window ends as always");
        Game.Runtime.Application.SetFocus(true);
        Save.SaveNow();
        Assert.That(new LocalSave().Read().dungeon!.isEnd, Is.False);
    }

    [Test]
    public void A_pass_doubles_the_loot_of_one_run_in_half_a_day()
    {
        Save.Reward();   // ends the tutorial
        // The pass is there before any run starts, so a multiplier of 1 below comes from the entry
        // count, the kind of dungeon or the waiting time, never from a missing pass.
        Save.GetStore().GetStoreVIP().AddItem("com.ambergate.kova.vip1");
        Assert.That(Start(entries: 2, row => row.IsMainDungeon()), Is.EqualTo(1), "a beginner");
        Assert.That(Start(entries: 3, row => row.IsSubDungeon()), Is.EqualTo(1), "a side run");
        Assert.That(Start(entries: 3, row => row.IsMainDungeon()), Is.EqualTo(2));

        var (armour, season) = (Find(ItemType.Equipment), Find(ItemType.BattlePass));
        var (scrap, gems, pieces) = (Inventory.GetAmount(ItemIds.Scrap), Inventory.GetAmount(ItemIds.Cash), Inventory.GetEquipmentItems().Count());
        // At a multiplier of 2 the 101 gold count as 202 before they are exchanged for scrap, 5
        // gems become 10 and 3 pieces of equipment 6, while the 4 of the season stay 4.
        foreach (var (id, amount) in new[] { (ItemIds.Gold, 101), (ItemIds.Cash, 5), (armour, 3), (season, 4) })
            Run.GetInventory().AddItem(id, amount);
        // Both are read before the reward: the scrap shown to the player has to match what is paid
        // out, and the bank needs its starting amount.
        var (shown, inBank) = (Run.GetScrapForGold(), Save.GetStore().GetStoreBank().GetAmount());
        Save.Reward();
        Assert.That(Save.GetStore().GetStoreBank().GetAmount() - inBank, Is.EqualTo(10), "the bank puts as many gems aside");
        Assert.That(Inventory.GetAmount(ItemIds.Scrap) - scrap, Is.EqualTo(Configs.Current.GetExchangeAmount(202)).And.EqualTo(shown));
        Assert.That((Inventory.GetAmount(ItemIds.Cash) - gems, Inventory.GetEquipmentItems().Count() - pieces), Is.EqualTo((10, 6)));
        Assert.That(Save.GetStore().GetStoreBattlePass().GetExp(), Is.EqualTo(4), "a season is as long for everybody");

        Assert.That(Start(entries: 4, row => row.IsMainDungeon()), Is.EqualTo(1), "too soon");
        // One hour more than the waiting time, so that the test does not hang on the exact limit.
        LetPass(TimeSpan.FromHours(Configs.Current.DungeonBonusHour + 1));
        Assert.That(Start(entries: 5, row => row.IsMainDungeon()), Is.EqualTo(2));

        // Starts a run as the given entry and returns its multiplier. The promise is asked for
        // with one entry less on record, as at the door: for entries 3 it sees 2, and the run
        // itself sees 3. Both must agree.
        int Start(int entries, Func<RowDungeon, bool> isWanted)
        {
            var row = Save.Tables.FindRow(isWanted);
            Save.GetRecord().SetRecord(RecordType.EnterDungeon, entries - 1);
            var isPromised = RunBonus.IsReady(row);
            Save.GetRecord().SetRecord(RecordType.EnterDungeon, entries);
            Save.StartDungeonRun(row.Id, row.StartStage);
            Assert.That(isPromised, Is.EqualTo(Run.GetRewardMulti() > 1), "what the door says");
            return Run.GetRewardMulti();
        }

        int Find(ItemType type) => Save.Tables.FindRow<RowItem>(row => row.ItemType == type).Id;
    }

    [TestCase(ItemGrade.A, false)]
    [TestCase(ItemGrade.S, true)]
    [TestCase(ItemGrade.SS, true)]
    public void Only_a_great_gun_comes_home_with_the_hero(ItemGrade grade, bool comesHome)
    {
        // The gun must not be owned yet, or finding it in the lobby afterwards would prove
        // nothing.
        var gun = Save.Tables.FindRow<RowItem>(row => row.ItemType == ItemType.FixedWeapon && row.ItemGrade == grade && !Inventory.FindItem(row.Id).IsOwned()).Id;
        Run.GetHero().GetFixedWeapon().SetId(gun);
        Save.Reward();
        Assert.That(Inventory.FindItem(gun).IsOwned(), Is.EqualTo(comesHome));
    }

    /// <summary>
    /// The last number is what the run itself adds. One more card is put into the loot below, so a
    /// case with 0 expects 1 and a case with 1 expects 2, both on the page and in the lobby.
    /// </summary>
    [TestCase(1, false, 0)]
    [TestCase(701, false, 1)]
    [TestCase(701, true, 1)]
    [TestCase(900, false, 1)]
    [TestCase(900, true, 0, Description = "the tower's first floor was too much")]
    public void Runs_beside_the_great_way_bring_a_hero_card_and_say_so(int dungeon, bool isFailed, int cards)
    {
        Save.Reward();   // ends the tutorial
        Save.StartDungeonRun(dungeon, Save.Tables.FindDungeon(dungeon).StartStage);
        if (isFailed)
            Run.SetFailed();
        Run.GetInventory().AddItem(ItemIds.HeroCard, 1);
        var result = Game.PlaceView<UIPageRoguelikeDungeonReward>();
        result.Open();
        result.SetUp(playSec: 0);
        // Adds up all reward cells whatever their item, which works because the hero card is the
        // only loot given to this run.
        var listed = Game.FindAll<UIReward>().Sum(cell => int.Parse(cell.amountOnly.Content, CultureInfo.InvariantCulture));
        var before = Inventory.GetAmount(ItemIds.HeroCard);
        Save.Reward();
        Assert.That((listed, Inventory.GetAmount(ItemIds.HeroCard) - before), Is.EqualTo((cards + 1, cards + 1)));
    }

    [Test]
    public void The_tower_gives_a_hero_card_once_a_day()
    {
        Save.Reward();   // ends the tutorial
        // Days to wait, then the cards owned in total: the second run on the same day adds none,
        // and a day later the count goes to 2.
        foreach (var (days, cards) in new[] { (0, 1), (0, 1), (1, 2) })
        {
            LetPass(TimeSpan.FromDays(days));
            Save.StartRoguelikeRun();
            Save.Reward();
            Assert.That(Inventory.GetAmount(ItemIds.HeroCard), Is.EqualTo(cards));
        }
    }

    [Test]
    public void A_retry_clears_the_failure_and_lets_items_lie_there_again()
    {
        Run.GetStage().GetItemSpawner().AddSpawnItem(1, 5);
        // Runs once more than there are retries. With 2 left, the rounds are 2, 1 and 0: the first
        // two lift the failure, and in the last Retry has nothing to spend and the run stays
        // failed.
        for (var left = Run.GetRetryCount(); left >= 0; left--)
        {
            Run.SetFailed();
            Run.Retry();
            Assert.That(Run.IsFailed(), Is.EqualTo(left == 0));
        }
        Assert.That(Run.GetStage().GetItemSpawner().FindSpawnItem(1).IsValid(), Is.False);
    }

    [Test]
    public void The_tower_offers_the_same_until_a_trial_is_chosen_and_each_at_most_four_times()
    {
        foreach (var weapon in Save.Tables.GetRows<RowItem>().Where(row => row is { ItemType: ItemType.FixedWeapon, ItemGrade: ItemGrade.A or ItemGrade.S }))
            Inventory.AddItem(weapon.Id, 1);
        Save.Reward();   // ends the tutorial
        // Hero and companion are chosen before the start, because the run takes them over at that
        // moment.
        Save.GetRecord().SetRecord(RecordType.SelectedHeroId, 2);
        Lobby.GetEquipment().SetEquipped(EquipCategory.MovingWeapon, Inventory.FindItem(1101).GetUid());   // the companion that every new player has
        Save.StartRoguelikeRun();
        Assert.That((Run.GetHero().GetId(), Run.GetHero().GetMovingWeapon().GetId()), Is.EqualTo((2, 1101)));
        var tower = Run.GetRoguelike();
        for (var round = 0; Run.IsInProgress(); round++)
        {
            Assert.That((Run.GetStage().HasMap(), Run.GetStage().GetReadyRoomId()), Is.EqualTo((false, Run.GetStage().GetCurrentRoom().GetRoomId())));
            var trials = tower.GetEntranceTrials(3).ToList();
            Assert.That(trials, Is.Unique.And.Not.Empty.And.All.Matches<TrialType>(tower.CanSelectTrial));
            // Three trials must come back in the same order; when fewer are left, only the set has
            // to be the same.
            Assert.That(tower.GetEntranceTrials(3), trials.Count == 3 ? Is.EqualTo(trials) : Is.EquivalentTo(trials));
            var weapons = tower.GetWeaponChoices(3).ToList();
            Assert.That(tower.GetWeaponChoices(3), Is.EqualTo(weapons));
            Assert.That(weapons.Select(id => Save.Tables.FindItem(id).ItemGrade), Is.All.EqualTo(round == 0 ? ItemGrade.A : ItemGrade.S));
            if (round == 0)
                Run.GetHero().GetFixedWeapon().SetId(weapons[0]);

            // Set afresh each round, so that health gained from an earlier VIT does not spoil the
            // comparison.
            Run.GetHero().SetHealth(80);
            tower.SelectTrial(trials[0]);
            Assert.That(Run.GetHero().GetHealth(), Is.EqualTo(trials[0] == TrialType.VIT ? 96 : 80).Within(0.001));
            Run.GetStage().BuildTrialStage(RoomDifficult.STR + (int)trials[0]);
            Assert.That(Run.GetStage().GetCurrentRoom().GetRoomCategory(), Is.Not.EqualTo(RoomCategory.Start), "trials have no quiet start");
            // Leads back to a ready room without a map, which is the state that the next round
            // checks first.
            Run.NextStage();
            Run.GetStage().SetUpTrialReadyRoom();
        }
        // The rounds above may have chosen STR already, so this only fills up what is missing:
        // after 1 choice it adds 3. The total must be 4 either way, and STR is then no longer
        // offered.
        while (tower.CanSelectTrial(TrialType.STR))
            tower.SelectTrial(TrialType.STR);
        Assert.That((tower.CountSelectedTrial(TrialType.STR), tower.GetEntranceTrials(5).Contains(TrialType.STR)), Is.EqualTo((4, false)));
    }
}
