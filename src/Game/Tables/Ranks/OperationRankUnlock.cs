/*
 * Names what an operation rank can unlock; FindUnlock uses these values as the key to find a row
 * by its Category.
 */
namespace Game.Tables.Ranks;

public enum OperationRankUnlock
{
    /// <summary>
    /// A default row also has this Category, because it is 0, so check IsValid first.
    /// </summary>
    HeroLevel = 0,
    WeaponLevel = 1,
    Weapon = 2,
    Summon = 3,
    Equip = 4,
    Relic = 5,
    Fortune = 6,
    Quest = 7,
    SubDungeon = 8,
    QuickDungeon = 9,
    BeginnerQuest = 10,
    Vip = 11,
    BattlePass = 12,
    RepeatPackage = 13,
    DailyAttendance = 14,
    GrowthGuide = 15,
    Barrack = 16,
    Bank = 17,
    IdleDungeon = 18,
    Roguelike = 19,
    MailBox = 20,
    Coupon = 21,
    WebShop = 22,
}
