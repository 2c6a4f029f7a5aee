/*
 * Drives the lobby's onboarding step by step: each test rests the lobby, writes lessons and
 * records into the save data, and lets Reveal run UILobbyOnboarding.Process once. The result of
 * that pass says whether anything was spoken, and Shown turns the active parts of the lobby into
 * one string of names in a fixed order. LetLobbyRest has to run before lessons and records are
 * set, so that what the test writes is the last word before the pass.
 */
using Game.UI.Common;
using Game.UI.Lobby.Onboarding;
using Game.UI.Lobby.Side;
using Game.UI.Lobby.Tabs;
using Game.UI.Lobby.World;
using Game.UI.Widgets;

namespace Game.Tests.Play;

/// <summary>Tests the lobby that shows its parts one after another, which the settings can ask for.</summary>
public sealed class StagedRevealTests : LobbyTest
{
    private const int Training = 1104;
    private const int Summon = 1103;
    private const int Companion = 1201;
    private const int Quest = 2011;
    private const int Book = 1701;

    private UIPageLobbyWorld World => Game.Views.FindPage<UIPageLobbyWorld>()!;

    private UILobbyTabGroup Bar => Game.Views.FindObject<UILobbyTabGroup>()!;

    /// <summary>
    /// Each row lists all the parts that are shown, not only the new one, and a part can go again:
    /// "enter" is there after one run with Training known, but missing after two runs until Summon
    /// is known. A null for shown means that the pass leaves the parts as they were, and a null for
    /// hand that no hand is in the scene.
    /// </summary>
    [TestCase(0, new int[0], null, null, "", false, Description = "nothing is hidden")]
    [TestCase(1, new int[0], "camp", UITutorialHand.Type.BaseCamp, "", true)]
    [TestCase(1, new[] { Training }, "camp shop enter", UITutorialHand.Type.Enter, "Lobby_Unlock1", false)]
    [TestCase(2, new int[0], "camp shop summon", UITutorialHand.Type.Summon, "", true)]
    [TestCase(2, new[] { Summon }, "camp shop summon enter", null, "Lobby_Unlock2", false)]
    [TestCase(3, new int[0], "camp shop summon gear", UITutorialHand.Type.Equip, "", true)]
    [TestCase(3, new[] { Companion }, "camp shop summon gear quest", UITutorialHand.Type.Quest, "", true)]
    [TestCase(3, new[] { Companion, Quest }, "camp shop summon gear quest enter", null, "Lobby_Unlock3", false)]
    [TestCase(4, new int[0], "camp shop summon gear quest enter player", null, "", true)]
    [TestCase(4, new[] { Book }, "camp shop summon gear quest enter player", null, "", false)]
    public void Each_of_the_first_runs_brings_a_part_of_the_lobby(int runs, int[] known, string? shown, UITutorialHand.Type? hand, string bubble, bool speaks)
    {
        LetLobbyRest();
        // All five are taken back first, so that only the lessons of this row count as known.
        foreach (var lesson in new[] { Training, Summon, Companion, Quest, Book })
            Data.GetTutorial().Uncomplete(lesson);
        foreach (var lesson in known)
            Data.GetTutorial().Complete(lesson);
        Data.GetRecord().SetRecord(RecordType.EnterDungeon, runs);
        // Read after the record is set but before the pass, for the row that expects no change.
        var before = Shown();
        Assert.That(Reveal(), Is.EqualTo(speaks));
        Assert.That(Shown(), Is.EqualTo(shown ?? before));
        Assert.That(Game.Runtime.Scenes.FindAll<UITutorialHand>().Select(pointing => pointing.type), Is.EqualTo(hand is { } type ? new[] { type } : []));
        // A hidden bubble counts as "", whatever label it still carries.
        Assert.That(World.unlockDesc.Entity.ActiveSelf ? World.unlockDesc.text.LabelKey : "", Is.EqualTo(bubble));
        Assert.That(Game.Views.FindObject<UIBlocking>()!.Entity.ActiveSelf, Is.False);
    }

    [Test]
    public void Who_comes_back_on_another_day_is_reminded_of_the_wheel_and_the_quests()
    {
        const int Wheel = 2009;
        LetLobbyRest();
        Data.GetRecord().SetRecord(RecordType.EnterDungeon, 5);
        Data.GetSchedule().GetSchedule(ScheduleDataId.FortuneOpenWait).SetAt(Data.Now.AddMinutes(-1));
        // On the first login nothing is said, though both lessons are unknown. On the second only
        // the wheel matters, so the unknown quests stay unmentioned, and on the third the quests
        // get their turn.
        foreach (var (logins, knowsWheel, knowsQuests, speaks) in new[]
            { (1, false, false, false), (2, false, true, true), (2, true, false, false), (3, true, false, true), (3, true, true, false) })
        {
            Data.GetRecord().SetRecord(RecordType.Login, logins);
            Learn(Wheel, knowsWheel);
            Learn(Quest, knowsQuests);
            Assert.That(Reveal(), Is.EqualTo(speaks), $"{logins} {knowsWheel} {knowsQuests}");
        }

        // The rounds share one save, so a lesson from the round before has to be taken back: the
        // quests are known in the second round and unknown in the third.
        static void Learn(int lesson, bool isKnown)
        {
            Data.GetTutorial().Uncomplete(lesson);
            if (isKnown)
                Data.GetTutorial().Complete(lesson);
        }
    }

    // Ends the lobby's own lessons.
    private void LetLobbyRest()
    {
        Game.LearnEverything();
        Game.Step(3);
        Game.Views.FindObject<UITutorial>()!.Close();
        Game.Views.FindObject<UIBlocking>()!.Close();
        Game.Step(3);
        World.sideMenuButtons.SetUp();
        Bar.SetUp();
    }

    /// <summary>
    /// Runs one pass to its end and returns its answer. The game has to be stepped while the pass
    /// waits, so the task is started first and watched from RunUntil, which also taps the dialogue
    /// at each check so that no line holds it up.
    /// </summary>
    private bool Reveal()
    {
        // Taken back before each pass, because a test may call this several times on the same
        // save.
        foreach (var said in new[] { 1901, 1902, 1903, 1904, 1905, 1907, 1908 })
            Data.GetTutorial().Uncomplete(said);
        var hasSpoken = false;
        var reveal = Process();
        Game.RunUntil(() =>
        {
            Game.Views.FindObject<UITutorial>()!.dialogue.OnTap();
            return reveal.IsCompleted;
        });
        return hasSpoken;

        async Task Process() => hasSpoken = await Game.Views.FindObject<UILobbyOnboarding>()!.Process();
    }

    /// <summary>
    /// The quest button is searched among inactive children too, since a hidden one must be found
    /// before it can be left out.
    /// </summary>
    private string Shown() => string.Join(' ', new (string Name, Entity Part)[]
    {
        ("camp", Bar.baseCampTab.Entity), ("shop", Bar.storeTab.Entity), ("summon", World.summonWeapon.Entity), ("gear", Bar.equipTab.Entity),
        ("quest", World.sideMenuButtons.Entity.GetInChildren<UISideMenuQuest>(includeInactive: true)!.Entity), ("enter", World.way), ("player", World.player.Entity),
    }.Where(part => part.Part.ActiveSelf).Select(part => part.Name));
}
