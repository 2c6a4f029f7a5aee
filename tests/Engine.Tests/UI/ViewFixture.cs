using System.Numerics;
using Engine.UI;

namespace Engine.Tests.UI;

/// <summary>The base of tests with views of their own, whose layouts are written into a temporary folder.</summary>
public abstract class ViewFixture
{
    private string folder = "";
    private int written;

    protected Runtime Runtime { get; private set; } = null!;

    /// <summary>Every warning and error of the log.</summary>
    protected List<string> Faults { get; } = [];

    [SetUp]
    public void StartRuntime()
    {
        Log.Written += Listen;
        folder = Directory.CreateTempSubdirectory("layouts").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "layouts"));
        Runtime = new Runtime(new RuntimeOptions { ContentFolder = folder });
        Runtime.Layouts.Files.CheckMilliseconds = 0;
        Runtime.Layouts.AddClasses(typeof(ViewFixture).Assembly);
    }

    [TearDown]
    public void EndRuntime()
    {
        Log.Written -= Listen;
        Runtime.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    protected static Vector2 At(Component control) => control.Entity.Get<Element>()!.ScreenBox.Center;

    protected void Write(string name, string text)
    {
        var path = Path.Combine(folder, "layouts", name + ".txt");
        File.WriteAllText(path, text);
        File.SetLastWriteTimeUtc(path, DateTime.UtcNow.AddSeconds(written++));   // each layout gets a later time, because the game would overlook two changes within the same second
    }

    protected Entity Open(string name)
    {
        var view = Runtime.Scenes.Persistent.Add(Runtime.Layouts.Build(name));
        Frame();
        return view;
    }

    protected T Open<T>()
        where T : Component => Open(typeof(T).Name).Get<T>()!;

    protected void Tap(Vector2 place)
    {
        Runtime.Input.Tap(place);
        Frame();
    }

    protected void Frame() => Runtime.RunFrame(1 / 60.0);

    private void Listen(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            Faults.Add(entry.Message + entry.StackTrace);
    }
}
