/*
 * Gives names to the numeric ids of lessons, so that callers need no bare numbers. The class holds
 * constants only: whether a player has seen a lesson is not kept here. The ids are all different
 * and must stay so, because two lessons with the same number could not be told apart by it. The
 * number does not show the group: 2005 to 2007 stand with the runs, while 2002, 2003 and 2008
 * stand with the lobby.
 */
namespace Game.Data.Progress;

/// <summary>Things that the player is told once. The tables hold their texts; those without text only note that he has seen something.</summary>
public static class Lesson
{
    // Lessons during runs.
    public const int Walk = 2;
    public const int Shoot = 3;
    public const int FirstGoal = 5;
    public const int FirstGun = 6;
    public const int Minimap = 7;
    /// <summary>
    /// The numbers have gaps, such as 8 after this one, so they can't be walked through as a range.
    /// </summary>
    public const int WheelAgain = 9;
    public const int Defeat = 10;
    public const int FirstBoss = 11;
    public const int Grenade = 12;
    public const int Potion = 13;
    public const int OldCoins = 14;
    public const int SkullKeys = 15;
    public const int Loot = 16;
    public const int HealthRoom = 17;
    public const int ChestRoom = 18;
    public const int ShopRoom = 19;
    public const int FirstExit = 20;
    public const int SavePoint = 21;
    public const int GunSwap = 22;
    public const int Dash = 23;
    public const int ChooseWay = 24;
    public const int ChestKey = 25;
    public const int CompanionInRun = 26;
    public const int ChooseTrial = 27;
    public const int ScrapForGold = 28;
    public const int TreasureRun = 2005;
    public const int FlightRun = 2006;
    public const int PigRun = 2007;

    // Lessons in the lobby.
    public const int Summon = 1103;
    public const int Training = 1104;
    public const int Armory = 1105;
    public const int Rank = 1106;
    public const int Companion = 1201;
    public const int Merging = 1202;
    public const int Parcels = 1203;
    public const int Relic = 1301;
    public const int Entry = 1501;
    public const int StartItems = 1502;
    public const int DungeonList = 1601;
    public const int BeginnerQuest = 1701;
    public const int Store = 1801;
    public const int Welcome = 1901;
    public const int TrainingGround = 1902;
    public const int FirstRank = 1903;
    /// <summary>
    /// Companion, CompanionInRun and CompanionStars are separate ids, so noting one of them as seen
    /// leaves the others open.
    /// </summary>
    public const int FirstCompanion = 1904;
    public const int WheelWaits = 1905;
    public const int QuestsWait = 1907;
    public const int Book = 1908;
    public const int Probe = 2002;
    public const int ProbeMast = 2003;
    public const int SideRuns = 2008;
    public const int Fortune = 2009;
    public const int Quest = 2011;
    public const int HeroStar = 2012;
    public const int WornRelic = 2013;
    public const int Tower = 2014;
    public const int CompanionStars = 2016;
    public const int Runes = 2017;
    public const int SecondWorld = 5001;
    public const int LastDungeon = 5002;
    public const int StarsForPortal = 5003;

    // Without a text: whether the player has looked at something new.
    public const int GuideQuestSeen = 999;
    /// <summary>
    /// Not the same id as BeginnerQuest, which is 1701 and stands among the lobby lessons.
    /// </summary>
    public const int BeginnerQuestSeen = 4001;
    public const int FirstPurchaseSeen = 4002;
    public const int TimeDealSeen = 4004;
    public const int RepeatPackageSeen = 4005;
    public const int PackageStoreSeen = 4006;
    public const int NewbiePassSeen = 4007;
    public const int SkyWatchSeen = 4008;
    public const int VaultSeen = 4009;
    public const int MineCartSeen = 4010;
}
