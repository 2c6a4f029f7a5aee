namespace Game.Data.Runs;

/// <summary>Reads and changes the run in progress; empty while there is none.</summary>
public readonly struct DungeonDataWrapper(DungeonData? data)
{
    private readonly DungeonData? _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    /// <summary>Whole seconds of play since the program started. Pauses are left out, so that no player loses the star for speed by a pause.</summary>
    private static int ProcessSec => (int)Runtime.Current.Clock.UnpausedTime;

    public bool IsInProgress() => _data is { stage.stage: > 0 };

    public InventoryDataWrapper GetInventory() => new(_data?.inventory);

    /// <summary>How much of an item the player can use during a run. Keys for chests and action points come from what he has at home.</summary>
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

    /// <summary>How much of an item comes home. The gold that a relic gives at the door does so only when the run has earned something.</summary>
    public int GetLoot(int itemId)
    {
        var amount = GetInventory().GetAmount(itemId);
        return itemId == ItemIds.Gold && IsFruitless && DataBase.Current.GetMode<ILeadsHero>()?.PackForRun() is { } kit ? Math.Max(0, amount - kit.Gold) : amount;
    }

    /// <summary>How much scrap the player gets at home for the gold of the run.</summary>
    public int GetScrapForGold() => Configs.Current.GetExchangeAmount(MathUtil.Multiply(GetLoot(ItemIds.Gold), GetRewardMulti()));

    /// <summary>The gun that the player keeps after the run: a rare one that he does not own yet; 0 when there is none.</summary>
    public int FindWeaponToKeep()
    {
        var id = GetHero().GetFixedWeapon().GetId();
        var isKept = Tables.FindItem(id).ItemGrade is ItemGrade.S or ItemGrade.SS && !DataBase.Current.GetLobby().GetInventory().FindItem(id).IsOwned();
        return isKept ? id : 0;
    }

    public bool IsSubDungeon() => _data != null && GetRow().IsSubDungeon();

    public bool IsNormalDungeon() => _data != null && GetRow().IsMainDungeon();

    public bool IsRoguelikeDungeon() => _data != null && GetRow().IsRoguelike();

    /// <summary>How strong the trial is by which the player has made the tower harder; 0 in other dungeons.</summary>
    public float GetTrialRisk(TrialType trial) =>
        IsRoguelikeDungeon() ? Tables.FindTrialRisk(trial, GetRoguelike().CountSelectedTrial(trial)).Value : 0;

    /// <summary>
    /// Whether a layer, which is a group of monsters or traps in a room, is active. Layers are left out only in the tower, where the chosen trials decide.
    /// </summary>
    public bool IsLayerOpen(TrialType trial, int layer) => !IsRoguelikeDungeon() || GetTrialRisk(trial) >= layer;

    /// <summary>Moves on to the next stage, which has no map yet.</summary>
    public void NextStage()
    {
        var stage = _data!.stage;
        _data.stage = StageData.Default(stage.dungeon, Tables.FindStage(stage.stage).NextStage);
        _data.stage.SeenRooms = new HashSet<string>([.. stage.SeenRooms, .. stage.mapData?.GetRoomsOfCategory(RoomCategory.Road).Select(MapDataWrapper.FindName) ?? []]);
        SavePlaySec();
    }

    /// <summary>
    /// Until <see cref="EndFight"/>, saves hold the run as it is now. A player who closes the game in a fight comes back to the room as it
    /// was before, with its loot in the room and not also in his bag.
    /// </summary>
    public void BeginFight()
    {
        SavePlaySec();
        _data!.BeforeFight = SaveText.Copy(_data);
    }

    public void EndFight() => _data?.BeforeFight = null;

    /// <summary>
    /// The run as a save holds it: as it was before a fight in progress. A side run is the exception: it ends when the game is closed, and
    /// what it has brought counts.
    /// </summary>
    public DungeonData? FindStored() => _data is { BeforeFight: { } before, isEnd: false } ? before : _data;

    /// <summary>Adds the time since the last checkpoint to the play time, so that it is not lost when the program ends.</summary>
    public void SavePlaySec()
    {
        _data!.playSec = GetPlaySec();
        _data.checkPlaySec = ProcessSec;
    }

    /// <summary>Lets the play time go on from now. The time since the last checkpoint is not counted.</summary>
    public void ResumePlayClock() => _data?.checkPlaySec = ProcessSec;

    /// <summary>The seconds that the run has been played. They stop when it is over, however long the player looks at its result.</summary>
    public int GetPlaySec() => _data == null ? 0 : IsOver() ? _data.playSec : ProcessSec + _data.playSec - _data.checkPlaySec;

    /// <summary>Adds the extra reward for a stage that was played in hard mode.</summary>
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

    /// <summary>Lets the player try the lost stage again if he has a retry left. The items that its map places appear anew.</summary>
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

    /// <summary>
    /// Whether the run was lost or given up before a fight was won. If it earned more than the player has found, going in and out would pay better than playing.
    /// </summary>
    public bool IsFruitless => _data is { isFailed: true } && _data.stage.stage == GetRow().StartStage
        && _data.stage.mapData?.roomDatas.Exists(room => room.roomType.HasFight() && room.roomState >= RoomState.Clear) != true;

    /// <summary>Whether the run is won or lost, and only its result still has to be shown.</summary>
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
