namespace Game.Services.Ads;

/// <summary>The places in the game that ask for an advertisement. Reports and back-ends know these places by number.</summary>
public static class AdPlacement
{
    public const int FreeItem = 1001;
    public const int BattlePass = 1002;
    public const int RandomStoreRefresh = 1003;
    public const int RandomStoreItem = 1004;
    public const int SummonEquip = 1005;
    public const int SummonRelic = 2001;
    public const int IdleDungeon = 2002;
    public const int Fortune = 2003;
    public const int HeroPrimary = 2004;
    public const int EnterSubDungeon = 3001;
    public const int EnterDungeon = 3002;
    public const int TreasureChest = 4001;
    public const int DungeonReward = 4002;

    /// <summary>The only advertisement without a reward, between a dungeon and the lobby.</summary>
    public const int AfterDungeon = 4003;
}

/// <summary>The growth funds as places in the game that ask for an advertisement.</summary>
public static class FundHelper
{
    private const int FirstFund = 1006;

    public static int Fund(FundCategory category) =>
        category is > FundCategory.Dungeon and <= FundCategory.Roguelike ? FirstFund + (int)category : FirstFund;
}
