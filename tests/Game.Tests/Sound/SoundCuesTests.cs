using Game.Sound;
using Game.Start;
using Game.Tables;
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Game.Tests.Sound;

/// <summary>Checks that everything that should be heard has a cue. The content check looks whether the sound exists.</summary>
public sealed class SoundCuesTests
{
    // The views and things in rooms that need sounds. No table lists them.
    private static readonly (string Owner, string[] Moments)[] beyondTables =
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
        ("AShopDisplay", ["openSound"]),
        ("PageLobbyStore", ["openSound"]),
        ("UIToastMessage", ["sound"]),
        ("UIStar", ["land"]),
        ("UIOnboarding", ["reveal", "remind"]),
        ("AWorldMapNode", ["open"]),
        ("TooPoor", ["sound"]),
        ("UIRedDot", ["appear"]),
        ("UIPopupMailbox", ["take"]),
        ("UIDailyAttendance", ["stamp"]),
        ("UIAcquireItem", ["pickupSound"]),
        ("UIHardReward", ["sound"]),
        ("QuestRewards", ["done", "failed"]),
        ("UIIdleDungeonAdReward", ["sound"]),
        ("UISummonHeroResult", ["C", "B", "A", "S", "SS"]),
        .. new[] { "UITrainingWeaponResult", "UIUpgradeHeroResult", "UIUpgradeMovingWeaponResult", "UIEquipGradeUpAllResult", "UIRuneGradeUpAllResult", "UIOperationRankLevelUp", "UIStartRanking", "UIEndRanking" }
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
        var wanted = beyondTables.SelectMany(thing => thing.Moments.Select(moment => (thing.Owner, Moment: moment)))
            .Concat(Named(store.GetRows<RowWeaponNew>().Where(row => row.Category != WeaponCategory.Throw).Select(row => row.Path), "fireSound"))
            .Concat(Named(store.GetRows<RowWeaponNew>().Where(row => row.Category is WeaponCategory.Fixed or WeaponCategory.Moving).Select(row => row.Path), "reloadSound", "readySound", "equipSound", "shellOutSound"))
            .Concat(Named(store.GetRows<RowMonsterNew>().Where(row => row.WeaponId1 != 0).Select(row => row.Path), "hitSound", "spawnSound", "deadSound"))
            .Concat(Named(store.GetRows<RowItem>().Select(row => row.Path), "pickupSound", "dropSound", "buySound", "sellSound"));
        Assert.That(wanted.Where(cue => cues.Find(cue.Owner, cue.Moment) == null), Is.Empty);
    }

    /// <summary>Each cue of a class must be asked for by the class itself or by one that knows it. The content check does the same for templates.</summary>
    [Test]
    public void Every_cue_of_a_class_is_asked_for()
    {
        using var runtime = new Runtime();
        using var game = AssemblyDefinition.ReadAssembly(typeof(GameFramework).Assembly.Location);
        var types = game.MainModule.Types.ToLookup(type => type.Name);
        var words = game.MainModule.Types.ToDictionary(type => type, type => Words(type).ToHashSet());
        var grades = Enum.GetNames<ItemGrade>();
        var cues = SoundCues.Load();
        var unheard = cues.Owners.Where(types.Contains)
            .SelectMany(owner => cues.MomentsOf(owner), (owner, moment) => (Owner: owner, Moment: moment))
            .Where(cue => !Family(types[cue.Owner].First()).Any(type => words[type].Contains(cue.Moment)))
            .Where(cue => !words.Values.Any(said => said.Contains(cue.Owner) && (said.Contains(cue.Moment) || grades.Contains(cue.Moment))));
        Assert.That(unheard, Is.Empty);

        // All texts in the code of a class, and the names of the classes that it uses.
        static IEnumerable<string> Words(TypeDefinition type) => type.NestedTypes.SelectMany(Words)
            .Concat(type.Methods.Where(method => method.HasBody).SelectMany(method => method.Body.Instructions)
                .Select(step => step.Operand as string ?? (step.Operand as MemberReference)?.DeclaringType?.Name).OfType<string>());

        IEnumerable<TypeDefinition> Family(TypeDefinition? type) =>
            type == null || !words.ContainsKey(type) ? [] : Family(type.BaseType?.GetElementType() as TypeDefinition).Prepend(type);
    }

    /// <summary>A component that has a sound must play it in a method that is called.</summary>
    [Test]
    public void Every_sound_that_a_thing_has_is_played()
    {
        using var game = AssemblyDefinition.ReadAssembly(typeof(GameFramework).Assembly.Location);
        var methods = game.MainModule.GetTypes().SelectMany(type => type.Methods).Where(method => method.HasBody).ToList();
        var used = methods.SelectMany(method => method.Body.Instructions.Where(step => step.OpCode != OpCodes.Stfld)
                .Select(step => (User: method, Used: (step.Operand as MemberReference)?.FullName)))
            .Where(pair => pair.Used != pair.User.FullName)
            .ToLookup(pair => pair.Used, pair => pair.User);
        var sounds = game.MainModule.GetTypes().SelectMany(type => type.Fields)
            .Where(field => field.FieldType.Name is nameof(AAfxSound) or nameof(ASound) && !field.DeclaringType.Name.Contains('<'));
        Assert.That(sounds.Where(sound => !used[sound.FullName].Any(IsCalled)).Select(sound => sound.FullName), Is.Empty);

        // Whether a method is called: by code, by the engine or by an animation.
        bool IsCalled(MethodDefinition method) => !method.IsConstructor
            && (used.Contains(method.FullName) || method.IsVirtual || method.Name.StartsWith("AniEvent", StringComparison.Ordinal));
    }

    private static IEnumerable<(string Owner, string Moment)> Named(IEnumerable<string> owners, params string[] moments) =>
        owners.Distinct().SelectMany(owner => moments.Select(moment => (owner, moment)));
}
