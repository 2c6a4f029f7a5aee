using Game.Sound;
using Game.Tables;

namespace Game.Tests.Sound;

/// <summary>Whatever can make itself heard has a sound; the content check sees to it that the sound exists.</summary>
public sealed class SoundCuesTests
{
    // Views and things of the rooms, which no table lists.
    private static readonly (string Owner, string[] Moments)[] Fixed =
    [
        ("ASoundManager", ["title", "lobby", "dungeon", "boss", "dungeonClear", "dungeonFail", "defence", "baseCamp", "record", "giant"]),
        ("ADungeonSound", ["headshot", "perfectReload", "enterDungeon", "missionFailed", "missionClear", "die", "combatStart", "roomClear", "grenade", "dash", "ghost", "potion", "getItem", "fever"]),
        ("Hero/pilot", ["hitSound", "healSound", "shieldSound", "shieldBreakSound", "dodgeSound", "feverEndSound", "lowHealthSound", "reviveSound", "emptySound"]),
        ("ADamage", ["critical", "shield", "miss", "wall"]),
        ("Steps", ["crypt", "mine", "hive", "forge", "frost", "cake", "cheese", "waffle", "pan", "sundae"]),
        ("AExplosion", ["small", "medium", "large"]),
        ("AHealth", ["healSound"]),
        ("AWorldMap", ["pointClickSound"]),
        ("UIButton", ["click", "back", "tab", "toggle"]),
        ("UIPageLobbyEquipNew", ["equipSound"]),
        ("UIItemPanelRelic", ["levelUp"]),
        ("Theme", ["crypt", "mine", "hive", "forge", "frost", "cake", "cheese", "waffle", "pan", "sundae", "ride"]),
        ("ADoor", ["openSound", "closeSound", "bossSound"]),
        ("ANext", ["enterSound"]),
        ("ASave", ["saveSound"]),
        ("UIObject", ["count", "open", "close"]),
        ("UIToastMessage", ["sound"]),
        ("UIPopupMailbox", ["take"]),
        ("UIDailyAttendance", ["stamp"]),
        ("UIAcquireItem", ["pickupSound"]),
        ("UIHardReward", ["sound"]),
        ("UIIdleDungeonAdReward", ["sound"]),
        ("UISummonHeroResult", ["C", "B", "A", "S", "SS"]),
        .. new[] { "UITrainingWeaponResult", "UIUpgradeHeroResult", "UIUpgradeMovingWeaponResult", "UIEquipGradeUpAllResult", "UIRuneGradeUpAllResult", "UIOperationRankLevelUp" }
            .Select(view => (view, new[] { "sound" })),
        .. new[] { "UIIAPReward", "UIVipReward", "UISummonEquipReward", "UISummonEquipAReward", "UISummonSSWeaponReward" }.Select(view => (view, new[] { "sound" })),
    ];

    [Test]
    public void Everything_that_sounds_has_its_cue()
    {
        using var runtime = new Runtime();
        var store = new TableStore();
        runtime.Run(TableLoading.Run(store));
        var cues = SoundCues.Load();
        var wanted = Fixed.SelectMany(thing => thing.Moments.Select(moment => (thing.Owner, Moment: moment)))
            .Concat(Named(store.GetRows<RowWeaponNew>().Where(row => row.Category != WeaponCategory.Throw).Select(row => row.Path), "fireSound"))
            .Concat(Named(store.GetRows<RowWeaponNew>().Where(row => row.Category is WeaponCategory.Fixed or WeaponCategory.Moving).Select(row => row.Path), "reloadSound", "equipSound", "shellOutSound"))
            .Concat(Named(store.GetRows<RowMonsterNew>().Where(row => row.WeaponId1 != 0).Select(row => row.Path), "hitSound", "spawnSound", "deadSound"))
            .Concat(Named(store.GetRows<RowItem>().Select(row => row.Path), "pickupSound", "dropSound", "buySound", "sellSound"));
        Assert.That(wanted.Where(cue => cues.Find(cue.Owner, cue.Moment) == null), Is.Empty);
    }

    private static IEnumerable<(string Owner, string Moment)> Named(IEnumerable<string> owners, params string[] moments) =>
        owners.Distinct().SelectMany(owner => moments.Select(moment => (owner, moment)));
}
