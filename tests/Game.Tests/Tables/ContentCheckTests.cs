/*
 * Runs the real content builder on a damaged copy of the content and compares its exit code and
 * output with what the mistakes should cause. Before each test CopyContent makes a fresh copy,
 * which the test then edits, and DeleteCopy removes it afterwards. AssertReported plants a whole
 * array of mistakes, calls Build once and expects one line of output for each entry. The arrays
 * are kept apart because some mistakes stop the build before later checks run, which would hide
 * the others.
 */
using System.Diagnostics;

namespace Game.Tests.Tables;

/// <summary>Checks that the build stops at each mistake in the content, and names its place.</summary>
public class ContentCheckTests
{
    // Each mistake consists of the file, the right text, the wrong one that replaces it, and the message of the build.
    private static readonly (string File, string Right, string Wrong, string Message)[] tableMistakes =
    [
        ("tables/Item.json", "\"Icon\": \"hero/pilot\"", "\"Icon\": \"hero/pilto\"", "Id 1: Icon: there is no sprite 'hero/pilto'"),
        ("tables/Item.json", "\"Name\": \"ItemName_2\"", "\"Name\": \"ItemName_02\"", "Id 2: Name: there is no text 'ItemName_02'"),
        ("tables/Item.json", "\"Id\": 4001, ", "\"Id\": 4001, \"ItemType\": \"Relic\", ", "Id 4001: no table gives it to anybody"),
        ("tables/FeverNew.json", "\"Star\": 3", "\"Star\": 2", "Id 1: no ability of that star tells of it"),
        ("tables/StoreCashItem.json", "\"Id\": 2,", "\"Id\": 1,", "Id 1: Id 1 is taken already by line 2 of StoreCashItem.json"),
        ("tables/Quest.json", "\"Reward\": 40001", "\"Reward\": 49999", "Id 1: Reward: there is no RowItemDrop 49999"),
        ("tables/Fortune.json", "\"Chance\": 8, \"PickId\": 1 ", "\"Chance\": 0, \"PickId\": 1 ", "Level 1: Chance is 0 in the first row of a draw"),
        ("tables/OperationRankUnlock.json", "\"QuickDungeon\", \"Text\": \"None\"", "\"QuickDungeon\", \"Text\": \"Unlock_Quest\"", "Level 6: Text: the camp shows only the first 3 lines"),
        ("tables/StoreBattlePass.json", "\"Amount\": 15", "\"Amount\": 0", "Id 101: Amount must be above 0"),
        ("rooms/crypts-kennel.tmx", "value=\"101,102,102,102,102,102\"", "value=\"9999,102,102,102,102,102\"", "monsterId: there is no RowMonsterNew 9999"),
        ("rooms/crypts-moat.tmx", "name=\"spawnDelay\"", "name=\"spwanDelay\"", "spwanDelay: no AMonsterSpawner has such a property"),
        ("rooms/crypts-ponds.tmx", "value=\"dungeon/crypt-urn\"", "value=\"dungeon/pillar\"", "sprite: what breaks needs 'dungeon/pillar-broken' and 'dungeon/pillar-bits'"),
        ("rooms/crypts-boss.tmx", "name=\"clearable\" type=\"bool\" value=\"false\"", "name=\"clearable\" type=\"bool\" value=\"true\"", "clearable: whoever is in a hurry would leave without what is in the chest"),
        ("sounds/cues.json", "\"music/title\"", "\"music/tittle\"", "ASoundManager title: there is no sound 'music/tittle'"),
        ("sounds/cues.json", "\"Weapon/cork-gun\"", "\"Weapon/cork-gnu\"", "nothing is called 'Weapon/cork-gnu'"),
        ("sounds/cues.json", "\"Weapon/pistol\": { \"fireSound\"", "\"Weapon/pistol\": { \"firSound\"", "Weapon/pistol never asks for 'firSound'"),
        ("tables/WeaponFixed.json", "\"Weapon/shotgun\"", "\"Weapon/shotgnu\"", "Id 2102: Path: there is no template 'Weapon/shotgnu'"),
        ("layouts/UIPopupMessageBox.txt", "opacity=0.7", "opacty=0.7", "no line has a key 'opacty'"),
        ("layouts/UIEquipTab.txt", "redDot", "redDto", "UIEquipTab has no field 'redDto'"),
        ("layouts/UILobbyTabGroup.txt", "storeTab", "stoerTab", "UILobbyTabGroup has no field 'stoerTab'"),
        ("layouts/UILobbyTabGroup.txt", "view UILobbyTabGroup", "view UILobbyTabGroup", "UILobbyTabGroup needs 'storeTab' (UILobbyTab), which no line gives"),
        ("layouts/UISideMenuButtons.txt", "UISideMenuCoupon", "UISideMenuCuopon", "there is no widget 'UISideMenuCuopon'"),
        ("sounds/effects/shot-toaster.json", "\"gain\"", "\"gian\"", "line 3, $.gian: "),
        ("sprites/weapon/toaster.svg", "url(#wood)", "url(#wod)", "nothing in it has the id 'wod'"),
        ("commercials/TeaBreak.txt", "pip again y", "pip again yy", "pip again yy"),
        ("settings/Configs.json", "\"DungeonRewardMulti\"", "\"DungeonRewardMuti\"", "The JSON property 'DungeonRewardMuti' could not be mapped"),
        ("settings/GlobalMail.json", "{ \"id\": 9901, ", "{ \"id\": 9901 ", "'\"' is invalid after a value"),
        ("worlds/world1.txt", "dungeon 2 ", "dungoen 2 ", "dungoen is unknown"),
    ];

    // Mistakes in maps that keep the game from building the room.
    private static readonly (string File, string Right, string Wrong, string Message)[] brokenRooms =
    [
        ("rooms/crypts-doormat.tmx", "type=\"ATrapSpike\"", "type=\"ATrapSpyke\"", "there is no class 'ATrapSpyke'"),
        ("rooms/crypts-letterbox.tmx", "value=\"North\"", "value=\"Nroth\"", "doorType: 'Nroth' is none of Close, East, South, West, North"),
        ("rooms/crypts-kennel.tmx", "name=\"spawnDelay\" type=\"float\" value=\"0\"", "name=\"spawnDelay\" type=\"float\" value=\"soon\"", "spawnDelay: 'soon' is not a number"),
        ("rooms/crypts-nave.tmx", "type=\"AMonsterSpawner\" x=\"1250\" y=\"250\"", "type=\"AMonsterSpawner\" x=\"1150\" y=\"450\"", "AMonsterSpawner: whoever appears here cannot get away"),
        ("rooms/crypts-moat.tmx", "type=\"AMonsterSpawner\" x=\"650\" y=\"650\"", "type=\"AMonsterSpawner\" x=\"450\" y=\"650\"", "AMonsterSpawner: it is nearer than 4 to where the hero comes in"),
        ("rooms/cake-crumb-trail.tmx", "name=\"target\" type=\"object\" value=\"73\"", "name=\"target\" type=\"object\" value=\"7300\"", "target: there is no object 7300 in the layer 'design'"),
        ("rooms/crypts-kennel.tmx", "type=\"ATimer\" x=\"50\" y=\"50\">\n   <properties>\n    <property name=\"isInfinite\" type=\"bool\" value=\"true\"/>",
            "type=\"ATimer\" x=\"50\" y=\"50\">\n   <properties>\n    <property name=\"time\" type=\"float\" value=\"6\"/>", "ATimer: time must lie between 30 and 180 seconds"),
    ];

    // Mistakes that stop the build before it checks references.
    private static readonly (string File, string Right, string Wrong, string Message)[] slips =
    [
        ("tables/Stage.json", "\"SizeX\": 4", "\"Sizex\": 4", "no row type of this table has a field Sizex; is it SizeX?"),
        ("tables/Dungeon.json", "\"DungeonType\": \"Scroll\"", "\"DungeonType\": \"Scrol\"", "DungeonType is Scrol, not one of Bridge, Boss, Scroll"),
        ("tables/Star.json", "\"Id\": 1,", "\"Id\": 1", "'\"' is invalid after a value"),
        ("texts/texts.tsv", "Para llegar al {Value}", "Para llegar al {Valeu}", "OperationRank_Condition_Level, ES: the placeholders or tags are not those of US ({Value})"),
    ];

    /// <summary>
    /// Set by CopyContent before each test, so it is null only until then. The tests write and
    /// delete only beneath this folder, never in the content itself.
    /// </summary>
    private TemporaryFolder folder = null!;

    /// <summary>
    /// Runs before every test, because the tests change the files: a copy shared between them would
    /// carry the mistakes of one into the next.
    /// </summary>
    [SetUp]
    public void CopyContent()
    {
        folder = new TemporaryFolder();
        var content = new RuntimeOptions().ContentFolder;
        foreach (var file in Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories))
        {
            // The path relative to the content keeps the subfolders, so a file in
            // 'sprites/dungeon' lands in 'sprites/dungeon' of the copy. The builder and the arrays
            // above rely on those places.
            var copy = Path.Combine(folder.Path, Path.GetRelativePath(content, file));
            // File.Copy does not create folders. CreateDirectory does nothing if the folder exists
            // already, so it may run for each file.
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    /// <summary>
    /// NUnit calls this after a failed test too, so the copy does not stay behind.
    /// </summary>
    [TearDown]
    public void DeleteCopy() => folder.Dispose();

    /// <summary>The build checks only content that has changed, but the code that uses it may have changed too.</summary>
    [Test]
    public void The_content_suits_the_code() => Assert.That(Build(), Is.EqualTo((0, "")));

    /// <summary>
    /// All these mistakes are in the content at the same time, so this also checks that one mistake
    /// does not keep the build from reporting another. A new entry must not hide those that are
    /// there.
    /// </summary>
    [Test]
    public void Each_mistake_is_named_with_file_line_and_field() => AssertReported(tableMistakes);

    /// <summary>
    /// These need a run of their own: each room here cannot be built, so its other mistakes might
    /// not be reached.
    /// </summary>
    [Test]
    public void Each_broken_room_is_named_with_file_and_line() => AssertReported(brokenRooms);

    /// <summary>
    /// A missing file has no line to point at, so this test does without AssertReported and looks
    /// only for the message in the output.
    /// </summary>
    [Test]
    public void What_an_area_has_drawn_anew_must_break_as_itself()
    {
        // Leaves the area with its own 'mine-keg' but without the sprite for its deadly state.
        File.Delete(Path.Combine(folder.Path, "sprites", "dungeon", "cheese", "mine-keg-deadly.svg"));
        Assert.That(Build().Output, Does.Contain("'dungeon/cheese' has its own 'mine-keg', but no 'mine-keg-deadly'"));
    }

    /// <summary>
    /// A file that cannot be read properly ends the build early, so none of these may be moved into
    /// the arrays above.
    /// </summary>
    [Test]
    public void Each_slip_of_the_pen_is_named_with_file_and_line() => AssertReported(slips);

    /// <summary>
    /// Plants the mistakes in their order in the array, then builds once. The order matters where
    /// two entries name the same file: it is read anew for each, so the second finds the change of
    /// the first. In UILobbyTabGroup.txt the entry whose right and wrong texts are equal changes
    /// nothing; it only adds the message that follows from 'storeTab' having been renamed before
    /// it, with the line of the view.
    /// </summary>
    private void AssertReported((string File, string Right, string Wrong, string Message)[] mistakes)
    {
        var expected = new List<string>();
        foreach (var (name, right, wrong, message) in mistakes)
        {
            var file = Path.Combine(folder.Path, name);
            var text = File.ReadAllText(file);
            // Only the first occurrence is replaced, so the right text must be long enough to hit
            // the intended place first.
            var at = text.IndexOf(right, StringComparison.Ordinal);
            // IndexOf gives -1 if the content has changed and the text is gone. Stopping here
            // names the outdated entry, whereas the slice below would only throw.
            Assert.That(at, Is.Not.Negative, $"{name} no longer holds {right}");
            File.WriteAllText(file, text[..at] + wrong + text[(at + right.Length)..]);
            expected.Add($"{name}({text[..at].Count(letter => letter == '\n') + 1}): error CONTENT: {message}");
        }
        var (code, output) = Build();
        // Reports all failed checks together, so one run shows each message that is missing.
        Assert.Multiple(() =>
        {
            Assert.That(code, Is.EqualTo(1));
            foreach (var line in expected)
                Assert.That(output, Does.Contain(line));
            // The count catches messages that nobody expected, such as a second error that follows
            // from a planted one. The whole output is given as the failure text, to show which
            // line is too much.
            Assert.That(output.Split('\n', StringSplitOptions.RemoveEmptyEntries), Has.Length.EqualTo(expected.Count), output);
        });
    }

    /// <summary>
    /// Runs the builder as a process of its own and waits for its end. Sound content gives exit
    /// code 0 and no output at all.
    /// </summary>
    private (int Code, string Output) Build()
    {
        // The last folder of the test directory is used again for the builder, so both come from
        // the same kind of build: from 'bin/Game.Tests/debug' the path leads to
        // 'bin/ContentBuilder/debug'. The builder must have been built before the tests run.
        var tool = Path.Combine(TestContext.CurrentContext.TestDirectory, "..", "..", "ContentBuilder", Path.GetFileName(TestContext.CurrentContext.TestDirectory), "ContentBuilder.dll");
        // The result goes into 'built' inside the copy and is deleted with it. Only standard
        // output is redirected, so what the builder writes to standard error is not part of the
        // result.
        using var process = Process.Start(new ProcessStartInfo("dotnet", [tool, folder.Path, Path.Combine(folder.Path, "built")]) { RedirectStandardOutput = true })!;
        // Must come before WaitForExit: a builder with much to say would fill the pipe and wait
        // for a reader, while the test waited for the builder.
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, output);
    }
}
