namespace Game.Data.Runs;

/// <summary>Reads and changes the timed quest of a run; does nothing without a run.</summary>
public readonly struct DynamicQuestDataWrapper(DynamicQuestData? data)
{
    private const float NoLimit = -1;

    private readonly DynamicQuestData? _data = data;

    /// <summary>Begins a timed quest if the tables draw one for the dungeon, stage or room and none is running.</summary>
    public bool TryStart(DynamicQuestType type, int place)
    {
        if (_data == null || IsActive())
            return false;
        var row = DynamicQuestQueries.PickDynamicQuest(DataBase.Current.Tables, type, place);
        if (row.IsValid())
            Start(row.Id, row.LimitSec);
        return row.IsValid();
    }

    /// <summary>Starts the quest with this id. Its time counts from now.</summary>
    /// <param name="id">The table row of the timed quest.</param>
    /// <param name="limitSec">0 or less: no limit.</param>
    public void Start(int id, float limitSec)
    {
        if (_data == null)
            return;
        (_data.Id, _data.LimitSec) = (id, limitSec > 0 ? limitSec : NoLimit);
        DataBase.Current.GetQuest().RemoveQuest(DataBase.Current.Tables.FindDynamicQuest(id).QuestId);
    }

    public int GetId() => _data?.Id ?? 0;

    public bool IsActive() => GetId() > 0;

    public float GetLimitSec() => _data?.LimitSec ?? 0;

    /// <summary>Lets the time of the quest pass. Returns false when it has just run out, or when there is no run.</summary>
    public bool Tick(float deltaSeconds)
    {
        if (_data == null || _data.LimitSec == NoLimit)
            return _data != null;
        _data.LimitSec = Math.Max(_data.LimitSec - deltaSeconds, 0);
        if (_data.LimitSec > 0)
            return true;
        _data.Id = 0;
        return false;
    }

    /// <summary>Ends a quest that the player has completed, and puts its reward into the bag of the run.</summary>
    public void Complete()
    {
        var (data, questId) = (DataBase.Current, DataBase.Current.Tables.FindDynamicQuest(GetId()).QuestId);
        foreach (var drop in ItemDropQueries.RollDrops(data.Tables, data.Tables.FindQuest(questId).Reward))
            data.GetDungeon().GetInventory().AddItem(drop.Id, drop.Amount);
        data.GetQuest().GetQuest(questId).Reward();
        End();
    }

    public void Fail() => End();

    private void End() => _data?.Id = 0;
}
