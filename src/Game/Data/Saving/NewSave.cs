/*
 * Builds the save that SaveLogin begins with when there is none to go on with. Make creates the
 * bare data, binds it to the DataBase and only then fills it, because the inventory, records,
 * quests and schedules are reached through the bound save. The waits between the steps spread the
 * work over time. Storing the result is left to the caller.
 */
namespace Game.Data.Saving;

/// <summary>What a new player starts with: the first hero, a few gifts and a run in the first dungeon.</summary>
internal static class NewSave
{
    private const int FirstHero = 1;
    private const int FirstDungeon = 1;
    private const int GiftDrop = 50101;
    private const int FirstBeginnerGroup = 1;
    private const double MinutesToFirstBubble = 10;

    public static async Task Make(DataBase dataBase)
    {
        var data = CreateUserData(dataBase.Now);
        await Wait.ForTime();
        dataBase.BindRecords(data);
        dataBase.IsSuspended = false;
        await Wait.ForTime();
        await SetUpNewSave(dataBase);
    }

    /// <summary>
    /// Stage 0 holds only until SetUpNewSave starts the run at the StartStage from the tables.
    /// While isTutorialDungeon is set, SaveLogin may let a cloud copy found after the login replace
    /// this save unasked.
    /// </summary>
    private static UserData CreateUserData(DateTime now) => new()
    {
        Version = UserData.CurrentVersion,
        idx = LocalSave.PlayerId,
        did = Runtime.Current.DeviceId,
        uniqueId = 1,
        lobby = LobbyData.Default(),
        dungeon = DungeonData.Default(FirstDungeon, stageId: 0, rewardMulti: 1),
        record = RecordData.Default(now),
        isTutorialDungeon = true,
    };

    private static async Task SetUpNewSave(DataBase dataBase)
    {
        var (tables, inventory, record) = (dataBase.Tables, dataBase.GetLobby().GetInventory(), dataBase.GetRecord());
        inventory.AddItem(FirstHero, 1);
        inventory.FindItem(FirstHero).SetNew(false);   // the first hero comes with the game, so it is not marked as new
        foreach (var drop in ItemDropQueries.RollDrops(tables, GiftDrop))
            inventory.AddItem(drop.Id, drop.Amount);
        await Wait.ForTime();
        record.SetRecord(RecordType.EnterDungeon, 1);
        record.SetRecord(RecordType.CombatRate, 0);
        record.SetRecord(RecordType.HeroCount, 1);

        var bubble = dataBase.GetSchedule().GetSchedule(ScheduleDataId.BaseCampHeroBubble);
        // A time still ahead is kept; a passed one moves on, so at 12:00 it becomes 12:10.
        if (bubble.IsPassed())
            bubble.SetAt(dataBase.Now.AddMinutes(MinutesToFirstBubble));
        foreach (var row in BeginnerQuestQueries.GetQuestsOfGroup(tables, FirstBeginnerGroup))
            dataBase.GetQuest().GetQuest(row.QuestId);
        await Wait.ForTime();
        dataBase.StartDungeonRun(FirstDungeon, tables.FindDungeon(FirstDungeon).StartStage);
        dataBase.GetSchedule().GetSchedule(ScheduleDataId.CheckUserType).SetAt(dataBase.Now.AddDays(1));
    }
}
