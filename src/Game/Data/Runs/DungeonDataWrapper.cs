namespace Game.Data.Runs;

/// <summary>Reads and changes the run in progress; empty while there is none.</summary>
public readonly struct DungeonDataWrapper(DungeonData? data)
{
    private readonly DungeonData? _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    /// <summary>Whole seconds since the start of this process. A pause must cost nobody his star for speed.</summary>
    private static int ProcessSec => (int)Runtime.Current.Clock.UnpausedTime;

    public bool IsInProgress() => _data is { stage.stage: > 0 };

    public InventoryDataWrapper GetInventory() => new(_data?.inventory);

    /// <summary>How much of something the player can use in a run. Keys of chests and action points are at home.</summary>
    public int GetHeldAmount(int itemId) => itemId switch
    {
        ItemIds.ChestKey => DataBase.Current.GetLobby().GetInventory().GetAmount(itemId),
        ItemIds.ActionPoint => DataBase.Current.GetLobby().GetActionPointData().GetActionPoint(),
        _ => GetInventory().GetAmount(itemId),
    };

    public DungeonHeroDataWrapper GetHero() => new(_data?.hero);

    public StageDataWrapper GetStage() => new(_data?.stage);

    public DynamicQuestDataWrapper GetDynamicQuest() => new(_data?.dynamicQuest);

    public RoguelikeDataWrapper GetRoguelike() => new(_data?.roguelike);

    public bool HasRewardMulti() => GetRewardMulti() > 1;

    public int GetRewardMulti() => _data?.rewardMulti ?? 1;

    /// <summary>How much scrap the gold of the run is worth at home.</summary>
    public int GetScrapForGold() => Configs.Current.GetExchangeAmount(MathUtil.Multiply(GetInventory().GetAmount(ItemIds.Gold), GetRewardMulti()));

    /// <summary>The gun that comes home with the hero: a rare one that the player does not own yet. 0 without one.</summary>
    public int FindWeaponToKeep()
    {
        var id = GetHero().GetFixedWeapon().GetId();
        var isKept = Tables.FindItem(id).ItemGrade is ItemGrade.S or ItemGrade.SS && !DataBase.Current.GetLobby().GetInventory().FindItem(id).IsOwned();
        return isKept ? id : 0;
    }

    public bool IsSubDungeon() => _data != null && GetRow().IsSubDungeon();

    public bool IsNormalDungeon() => _data != null && GetRow().IsMainDungeon();

    public bool IsRoguelikeDungeon() => _data != null && GetRow().IsRoguelike();

    /// <summary>How strong the risk is of a trial that was chosen in the tower; 0 elsewhere.</summary>
    public float GetTrialRisk(TrialType trial) =>
        IsRoguelikeDungeon() ? Tables.FindTrialRisk(trial, GetRoguelike().CountSelectedTrial(trial)).Value : 0;

    /// <summary>Whether a layer of monsters or traps takes part. Outside the tower all do.</summary>
    public bool IsLayerOpen(TrialType trial, int layer) => !IsRoguelikeDungeon() || GetTrialRisk(trial) >= layer;

    /// <summary>Leaves the stage for the next one, which has no map yet.</summary>
    public void NextStage()
    {
        var stage = _data!.stage;
        _data.stage = StageData.Default(stage.dungeon, Tables.FindStage(stage.stage).NextStage);
        _data.stage.SeenRooms = new HashSet<string>([.. stage.SeenRooms, .. stage.mapData?.GetRoomsOfCategory(RoomCategory.Road).Select(MapDataWrapper.FindName) ?? []]);
        SavePlaySec();
    }

    /// <summary>
    /// Until <see cref="EndFight"/> the run is stored as it is now: whoever closes the game comes back to a room that is whole
    /// again, and what he had found there lies in it once more and not also in his bag.
    /// </summary>
    public void BeginFight()
    {
        SavePlaySec();
        _data!.BeforeFight = SaveText.Copy(_data);
    }

    public void EndFight() => _data?.BeforeFight = null;

    /// <summary>What a save holds of the run. A side run ends when the game is closed, with all that it has brought.</summary>
    public DungeonData? FindStored() => _data is { BeforeFight: { } before, isEnd: false } ? before : _data;

    /// <summary>Books the time since the last checkpoint, which belongs to this process only.</summary>
    public void SavePlaySec()
    {
        _data!.playSec = GetPlaySec();
        _data.checkPlaySec = ProcessSec;
    }

    /// <summary>Counts on from now, without the time since the last checkpoint.</summary>
    public void ResumePlayClock()
    {
        if (_data != null)
            _data.checkPlaySec = ProcessSec;
    }

    /// <summary>It ends with the run, however long its result is looked at.</summary>
    public int GetPlaySec() => _data == null ? 0 : IsOver() ? _data.playSec : ProcessSec + _data.playSec - _data.checkPlaySec;

    /// <summary>Books the extra reward of a stage that was played hard.</summary>
    public void AddHardReward()
    {
        if (_data!.stage is { isHard: true, hardReward: { ItemId: >= 1 } reward })
            GetInventory().AddItem(reward.ItemId, reward.Amount);
    }

    public void SetFailed()
    {
        SavePlaySec();
        EndFight();
        _data!.isFailed = true;
    }

    public bool IsFailed() => _data?.isFailed ?? true;

    /// <summary>Takes a retry, if one is left, and lets the items of the stage lie there again.</summary>
    public void Retry()
    {
        if (GetRetryCount() < 1)
            return;
        SavePlaySec();
        GetStage().GetItemSpawner().Refill();
        (_data!.isFailed, _data.isEnd) = (false, false);
        _data.retryCount--;
    }

    public int GetRetryCount() => _data?.retryCount ?? 0;

    public bool CanRevive() => _data is { revivalCount: > 0 };

    public void UseRevival() => _data!.revivalCount--;

    public bool IsEnd() => _data?.isEnd ?? false;

    /// <summary>Won or lost: only its result is still to be seen.</summary>
    public bool IsOver() => _data is { isEnd: true } or { isFailed: true };

    public void SetEnd(bool isEnd)
    {
        SavePlaySec();
        _data!.isEnd = isEnd;
    }

    /// <summary>Whether a dash uses a charge and has to cool down.</summary>
    public bool IsDashLimited() => true;

    private RowDungeon GetRow() => Tables.FindDungeon(_data!.stage.dungeon);
}
