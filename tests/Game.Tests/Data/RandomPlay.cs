/*
 * Drives a save through its data calls alone and draws its own choices from the Random passed in,
 * so a seeded one makes those draws repeatable. A step of a run clears the current room, then
 * walks through a door or, in the goal room, goes on to the next stage or takes the reward. The
 * reward takes the run out of progress, which ends the loop in FinishRun and sends DoSomething
 * back to the lobby. A roguelike run has a trial chosen before each stage is built, any other run
 * a ready room.
 */
namespace Game.Tests.Data;

/// <summary>Changes a save at random as a player does, without a scene: plays runs with rooms and loot, and uses the lobby between them.</summary>
internal sealed class RandomPlay(DataBase dataBase, Random random)
{
    private const int Gold = 9001;

    /// <summary>Does something that the player could do now.</summary>
    public void DoSomething()
    {
        if (dataBase.GetDungeon().IsInProgress())
            PlayOn();
        else
            VisitCamp();
    }

    /// <summary>Plays the run in progress to its end and takes the reward.</summary>
    public void FinishRun()
    {
        // Doors are picked blindly and the walk may turn back, so the number of steps is open; the
        // loop relies on the goal room being within reach.
        while (dataBase.GetDungeon().IsInProgress())
            PlayOn();
    }

    public void StartRun(RowDungeon dungeon)
    {
        if (dungeon.IsRoguelike())
        {
            dataBase.StartRoguelikeRun();
            ChooseTrial();
        }
        else
        {
            dataBase.StartDungeonRun(dungeon.Id, dungeon.StartStage);
        }
    }

    private void PlayOn()
    {
        var stage = dataBase.GetDungeon().GetStage();
        var room = stage.GetCurrentRoom();
        room.ClearFog();
        room.SetRoomState(RoomState.Finish);
        stage.GetChest().Open(random.Next(3));
        dataBase.GetRecord().AddRecord(RecordType.KillMonster, random.Next(9));
        dataBase.GetDungeon().GetHero().SetHealth(random.Next(1, 1000));
        dataBase.GetDungeon().GetInventory().AddItem(Gold, random.Next(1, 99));
        // Other rooms only lead on. The tutorial is over at its first goal, another run at the
        // goal of its EndStage.
        if (room.GetRoomCategory() != RoomCategory.Goal)
            WalkOn(stage, room);
        else if (dataBase.IsTutorialDungeon() || stage.GetStage() == dataBase.Tables.FindDungeon(stage.GetDungeon()).EndStage)
            dataBase.Reward();
        else
            EnterNextStage();
    }

    private void WalkOn(StageDataWrapper stage, RoomDataWrapper room)
    {
        var doors = new (DoorType Door, Action Move)[]
        {
            (DoorType.East, stage.MoveRight), (DoorType.West, stage.MoveLeft), (DoorType.South, stage.MoveDown), (DoorType.North, stage.MoveUp),
        }.Where(door => room.HasDoor(door.Door)).ToArray();
        // Needs at least one door: with none, Next(0) gives 0 and the index throws.
        doors[random.Next(doors.Length)].Move();
    }

    private void EnterNextStage()
    {
        var run = dataBase.GetDungeon();
        run.AddHardReward();
        run.NextStage();
        if (run.IsRoguelikeDungeon())
        {
            run.GetStage().SetUpTrialReadyRoom();
            ChooseTrial();
            return;
        }
        var reward = ItemDropQueries.RollDrops(dataBase.Tables, dataBase.Tables.FindStage(run.GetStage().GetStage()).HardBouns).FirstOrDefault();
        run.GetStage().SetUpReadyRoom(reward.Id, reward.Amount);
        run.GetStage().BuildStage(isHard: random.Next(2) == 0);
    }

    private void ChooseTrial()
    {
        var run = dataBase.GetDungeon();
        var trials = run.GetRoguelike().GetEntranceTrials(3);
        var trial = trials[random.Next(trials.Count)];
        run.GetRoguelike().SelectTrial(trial);
        // The trial's number is an offset from STR, so both enums have to list the trials in the
        // same order.
        run.GetStage().BuildTrialStage(RoomDifficult.STR + (int)trial);
    }

    private void VisitCamp()
    {
        var inventory = dataBase.GetLobby().GetInventory();
        var items = dataBase.Tables.GetRows<RowItem>().Where(row => row.LobbyItem).ToArray();
        var item = items[random.Next(items.Length)];
        switch (random.Next(5))
        {
            // The guard is tried first: a 0 with equipment ends here, while a 0 with any other
            // item joins the 1s in the next case.
            case 0 when item.ItemType == ItemType.Equipment:
                inventory.AddNewItem(item.Id, random.Next(9));
                break;
            case 0 or 1:
                inventory.AddItem(item.Id, random.Next(1, 99));
                break;
            case 2:
                inventory.RemoveItem(item.Id, random.Next(1, 99));
                break;
            case 3:
                dataBase.RefreshOnLogin();
                break;
            case 4:
                var dungeons = dataBase.Tables.GetRows<RowDungeon>().ToArray();
                StartRun(dungeons[random.Next(dungeons.Length)]);
                break;
        }
    }
}
