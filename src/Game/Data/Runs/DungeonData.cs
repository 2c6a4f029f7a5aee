namespace Game.Data.Runs;

/// <summary>The run in progress. While its stage has the number 0 there is none.</summary>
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
    public int playSec;        // seconds of play up to the last checkpoint
    public int checkPlaySec;   // seconds between the start of the program and the last checkpoint
    public bool isFailed;
    public bool isEnd;         // the run is over and only its result still has to be shown, or it is a side run that was left in the middle

    /// <summary>The run as it was when the fight in the current room began. Not saved itself: see <see cref="DungeonDataWrapper.FindStored"/>.</summary>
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
