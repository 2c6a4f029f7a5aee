using System.Numerics;
using Engine.UI;
using Game.Start;

namespace Game.Tests;

/// <summary>
/// The game without a window, with a new framework root, a clock that only the test moves, and random numbers from a seed. The test fails when an
/// error is logged that it did not expect.
/// </summary>
public sealed class TestGame : IDisposable
{
    private readonly ErrorLog log = new();

    public TestGame(int seed = 1, RuntimeOptions? options = null, Task<DateTime?>? time = null)
    {
        Runtime = new Runtime((options ?? new RuntimeOptions()) with { RandomSeed = seed });
        Runtime.Layouts.AddClasses(typeof(Framework).Assembly);
        Runtime.Layouts.AddClasses(typeof(GameFramework).Assembly);
        Runtime.Scenes.Persistent.Add(new Entity("SceneLoader")).Add(new SceneLoader());
        Framework = Place(new TestFramework { Time = time });
        Step();
    }

    public Runtime Runtime { get; }

    public TestFramework Framework { get; }

    /// <summary>The errors that were logged so far, without those that <see cref="ExpectError"/> has removed.</summary>
    public IReadOnlyList<string> Errors => log.Errors;

    /// <summary>Runs a single frame.</summary>
    public void Step() => Runtime.RunFrame(1 / 60.0);

    /// <summary>Runs frames until this much real time has passed.</summary>
    public void Step(double seconds) => Runtime.Step(seconds);

    /// <summary>Runs frames until the task is done, for ten minutes of game time at most.</summary>
    public void Run(Task task) => Runtime.Run(task);

    public T Run<T>(Task<T> task) => Runtime.Run(task);

    /// <summary>Runs frames until the condition holds.</summary>
    public void RunUntil(Func<bool> condition, double atMostSeconds = 600) =>
        Runtime.Run(Wait.Until(condition), atMostSeconds);

    /// <summary>Puts a component into the world, on a new entity.</summary>
    public T Place<T>(T component, Entity? parent = null)
        where T : Component
    {
        var entity = new Entity(typeof(T).Name, parent);
        entity.Add(component);
        if (parent == null)
            Runtime.Scenes.Persistent.Add(entity);
        return component;
    }

    /// <summary>Builds a view from its layout and puts it into the world. Pages and popups are closed at first.</summary>
    public T PlaceView<T>()
        where T : Component
    {
        var view = Runtime.Layouts.Build<T>();
        Runtime.Scenes.Persistent.Add(view.Entity);
        Step();
        return view;
    }

    /// <summary>Puts a page or popup without a layout into the world.</summary>
    public T PlaceView<T>(T view)
        where T : UIObject
    {
        var entity = new Entity(typeof(T).Name);
        entity.Add(new Canvas());
        entity.Add(view);
        Runtime.Scenes.Persistent.Add(entity);
        Step();
        return view;
    }

    /// <summary>Taps the middle of a part of a view, and runs a frame so that it reacts.</summary>
    public void Tap(Component part)
    {
        Runtime.Input.Tap(MiddleOf(part));
        Step();
    }

    /// <summary>Finds all controls that could be pressed now.</summary>
    public static List<Control> FindControls() => Runtime.Current.Scenes.FindAll<Control>().FindAll(one => one.IsLive && one.Entity.Get<Element>() != null && CanTouch(one));

    /// <summary>The middle of a part of a view, on the screen.</summary>
    public static Vector2 MiddleOf(Component part)
    {
        var middle = part.Transform.ToWorld(new Vector3(part.Entity.Get<Element>()!.Local.Center, 0));
        return new Vector2(middle.X, middle.Y);
    }

    /// <summary>Whether a tap on the middle of a part of a view would reach it.</summary>
    public static bool CanTouch(Component part) => Runtime.Current.Interface.CanReach(part.Entity, MiddleOf(part));

    /// <summary>Registers a template that consists of this component alone.</summary>
    public void AddTemplate(string key, Func<Component> make) => Runtime.Assets.AddTemplate(key, () =>
    {
        var entity = new Entity(key);
        entity.Add(make());
        return entity;
    });

    public T? Find<T>()
        where T : class => Runtime.Scenes.Find<T>();

    public List<T> FindAll<T>(bool includeInactive = false)
        where T : class => Runtime.Scenes.FindAll<T>(includeInactive);

    /// <summary>Says that the errors with this text were expected; fails when there was none.</summary>
    public void ExpectError(string text) => log.Expect(text);

    /// <summary>Says that all errors so far were right. For tests in which things go wrong by chance.</summary>
    public void ForgetErrors() => log.Forget();

    public void Dispose()
    {
        Runtime.Dispose();
        log.Dispose();
    }
}
