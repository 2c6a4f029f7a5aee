namespace Game.Data.Runs;

/// <summary>The run in progress. It is in progress while its stage has a number.</summary>
public sealed class DungeonData
{
    public DungeonHeroData hero = new();
    public StageData stage = new();
    public InventoryData inventory = new();
    public DynamicQuestData dynamicQuest = new();
    public RoguelikeData roguelike = new();
    public int retryCount;
    public int revivalCount;
    public int rewardMulti;
    public int playSec;        // up to the last checkpoint
    public int checkPlaySec;   // seconds since the start of the process at that checkpoint
    public bool isFailed;
    public bool isEnd;         // only its result has not been seen, or it is a side run that was left in the middle

    /// <summary>The run as it was when the fight in its room began. No part of the save: <see cref="DungeonDataWrapper.FindStored"/>.</summary>
    public DungeonData? BeforeFight { get; set; }

    public static DungeonData Default(int dungeonId, int stageId, int rewardMulti) => new()
    {
        hero = DungeonHeroData.Default(),
        stage = StageData.Default(dungeonId, stageId),
        retryCount = Configs.Current.retryCount,
        revivalCount = 1,
        rewardMulti = rewardMulti,
    };
}
