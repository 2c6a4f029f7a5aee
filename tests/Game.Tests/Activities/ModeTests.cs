/*
 * Checks how the framework changes between modes and their pages, and that nothing of an old mode
 * survives. Title, Lobby and Dungeon each set up something when they enter, a page or a scene with
 * an object and a timer. Change only asks for the next mode; the old one leaves, page first, while
 * Step lets time pass. What happens on leaving is written into the static list calls.
 */
namespace Game.Tests.Activities;

public sealed class ModeTests
{
    /// <summary>
    /// Static, because the framework creates the modes and pages from their types and the test
    /// cannot hand them a list. Start has to empty it, or entries of the test before would remain.
    /// </summary>
    private static readonly List<string> calls = [];
    private TestGame game = null!;

    [SetUp]
    public void Start()
    {
        calls.Clear();
        game = new TestGame();
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void Leaving_a_mode_ends_its_page_then_its_timers_objects_and_views()
    {
        game.AddTemplate("Thing", () => new Thing());
        game.Framework.Change<Title>();
        game.Step(0.1);
        var thing = game.Run(game.Framework.SceneObjectFactory.Allocate<Thing>("Thing"));
        var view = game.Place(new UIObject());
        game.Framework.GetUIManager().AddObject(view);
        // It would fire within the two seconds of the Step below, so its absence from calls shows
        // that it ended with the mode.
        Timer.Start(() => calls.Add("timer"), 1);

        game.Framework.Change<Lobby>();
        Assert.That(game.Framework.GetCurrentMode(), Is.TypeOf<Title>(), "the old mode until it has left");
        game.Step(2);

        // The page still finds the thing after its wait, so objects are removed only when the page
        // has left.
        Assert.That(calls, Is.EqualTo(new[] { "TitlePage leaves with its thing", "Title has left" }));
        Assert.That(thing.Exists(), Is.False);
        Assert.That(game.Framework.GetUIManager().FindIfThere<UIObject>(), Is.Null);
        Assert.That(game.Framework.GetCurrentMode(), Is.TypeOf<Lobby>());
    }

    [Test]
    public void After_quick_changes_the_page_asked_for_last_stays()
    {
        game.Framework.Change<Lobby>();
        game.Step(0.1);
        var lobby = game.Framework.GetCurrentMode()!;
        // No time passes between the three calls, so they meet a page change that is still under
        // way.
        lobby.ChangePage<TitlePage>();
        lobby.ChangePage<LobbyPage>();
        lobby.ChangePage<OtherPage>();
        game.Step(1);
        Assert.That(lobby.GetCurrentPage(), Is.TypeOf<OtherPage>());

        game.Framework.Change<Title>();
        game.Framework.Change<Lobby>();
        game.Step(1);
        Assert.That(game.Framework.GetCurrentMode(), Is.TypeOf<Lobby>());
        // The page was OtherPage before, so LobbyPage shows that a new Lobby has entered and the
        // old one was not kept.
        Assert.That(game.Framework.GetCurrentMode()!.GetCurrentPage(), Is.TypeOf<LobbyPage>());
    }

    [Test]
    public void A_mode_that_is_over_ignores_a_change_of_page()
    {
        // The framework has never entered this mode, so the request must be dropped without an
        // error.
        var mode = new Lobby();
        mode.ChangePage<LobbyPage>();
        Assert.That(mode.GetCurrentPage(), Is.Null);
    }

    [Test]
    public void A_hundred_changes_leave_nothing_behind()
    {
        game.Runtime.Assets.AddScene("Scene", scene => scene.Add(new Entity("view")).Add(new UIObject()));
        game.AddTemplate("Thing", () => new Thing());
        void Round()
        {
            game.Framework.Change<Title>();
            game.Step(0.2);
            game.Framework.Change<Lobby>();
            game.Step(0.2);
            game.Framework.Change<Dungeon>();
            game.Step(0.2);
        }

        // The first round creates what stays for good. It ends inside Dungeon like the later ones,
        // so both counts are taken in the same state.
        Round();
        var before = Count();
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        // With three changes each, 33 rounds make 99.
        for (var round = 0; round < 33; round++)
            Round();

        Assert.That(Count(), Is.EqualTo(before));
        Assert.That(GC.GetTotalMemory(forceFullCollection: true) - memory, Is.LessThan(200_000), "of which the compiler at run time takes some");
    }

    /// <summary>
    /// The first number counts components, those of inactive entities included, and not entities.
    /// </summary>
    private (int Entities, int Scenes, int Routines) Count() => (
        game.FindAll<Component>(includeInactive: true).Count,
        game.Runtime.Scenes.Loaded.Count,
        game.Runtime.Routines.WaitingCount);

    private sealed class Thing : SceneObject;

    private sealed class Title : ModeActivity
    {
        protected override async Task OnEnter()
        {
            await base.OnEnter();
            // The page is asked for after the base has entered, since a mode that is not running
            // ignores the request.
            ChangePage<TitlePage>();
        }

        protected override async Task OnLeave()
        {
            await base.OnLeave();
            // Written after the base has finished leaving, so it must come behind the entry of the
            // page.
            calls.Add("Title has left");
        }
    }

    private sealed class Lobby : ModeActivity
    {
        protected override async Task OnEnter()
        {
            await base.OnEnter();
            ChangePage<LobbyPage>();
        }
    }

    private sealed class Dungeon : ModeActivity
    {
        protected override async Task OnEnter()
        {
            await base.OnEnter();
            await GetFramework().LoadScene("Scene");
            await GetFramework().SceneObjectFactory.Allocate<Thing>("Thing");
            // A Dungeon lasts 0.2 seconds here, so this timer cannot run out and only the end of
            // the mode can remove it.
            Timer.Start(null, 100);
        }

        protected override async Task OnLeave()
        {
            await base.OnLeave();
            await GetFramework().UnloadScene("Scene");
        }
    }

    private class LobbyPage : PageActivity
    {
        protected override void OnUpdate(float deltaTime) { }

        protected override Task OnLeave() => Task.CompletedTask;
    }

    private sealed class OtherPage : LobbyPage;

    private sealed class TitlePage : LobbyPage
    {
        protected override async Task OnLeave()
        {
            // The wait gives a mode that does not wait for its page the time to remove the thing
            // too early, and the entry would then be missing.
            await Wait.Seconds(0.05);
            if (Runtime.Current.Scenes.Find<Thing>() != null)
                calls.Add("TitlePage leaves with its thing");
        }
    }
}
