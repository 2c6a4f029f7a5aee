using System.Numerics;
using Engine.UI;
using Game.Start;

namespace Game.Tests;

/// <summary>
/// The game without a window: a fresh framework root, a clock that only the test moves, random numbers from a seed. The
/// test fails when an error is logged that it did not expect.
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

    /// <summary>What was logged as an error so far; taken away by <see cref="ExpectError"/>.</summary>
    public IReadOnlyList<string> Errors => log.Errors;

    /// <summary>Runs a single frame.</summary>
    public void Step() => Runtime.RunFrame(1 / 60.0);

    /// <summary>Runs frames until so much real time has passed.</summary>
    public void Step(double seconds) => Runtime.Step(seconds);

    /// <summary>Runs frames until the task is done, ten minutes of game at most.</summary>
    public void Run(Task task) => Runtime.Run(task);

    public T Run<T>(Task<T> task) => Runtime.Run(task);

    /// <summary>Runs frames until the condition holds.</summary>
    public void RunUntil(Func<bool> condition, double atMostSeconds = 600) =>
        Runtime.Run(Wait.Until(condition), atMostSeconds);

    /// <summary>Puts a component into the world, on an entity of its own.</summary>
    public T Place<T>(T component, Entity? parent = null)
        where T : Component
    {
        var entity = new Entity(typeof(T).Name, parent);
        entity.Add(component);
        if (parent == null)
            Runtime.Scenes.Persistent.Add(entity);
        return component;
    }

    /// <summary>Puts a view into the world as its layout says; pages and popups are closed at first.</summary>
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

    /// <summary>Touches the middle of a view's part and runs the frame that tells it.</summary>
    public void Tap(Component part)
    {
        Runtime.Input.Tap(MiddleOf(part));
        Step();
    }

    /// <summary>Whatever could be pressed now.</summary>
    public static List<Control> FindControls() => Runtime.Current.Scenes.FindAll<Control>().FindAll(one => one.IsLive && one.Entity.Get<Element>() != null && CanTouch(one));

    /// <summary>Where on the screen a part of a view lies.</summary>
    public static Vector2 MiddleOf(Component part)
    {
        var middle = part.Transform.ToWorld(new Vector3(part.Entity.Get<Element>()!.Local.Center, 0));
        return new Vector2(middle.X, middle.Y);
    }

    /// <summary>Whether nothing lies above the middle of a view's part.</summary>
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

    /// <summary>Says that errors with this text were right; fails when there was none.</summary>
    public void ExpectError(string text) => log.Expect(text);

    /// <summary>For tests in which things go wrong by chance: whatever was logged so far was right.</summary>
    public void ForgetErrors() => log.Forget();

    public void Dispose()
    {
        Runtime.Dispose();
        log.Dispose();
    }
}
