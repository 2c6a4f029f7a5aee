
namespace Engine.Tests.UI;

public sealed class LayoutTests
{
    private readonly List<string> faults = [];
    private Runtime runtime = null!;

    [SetUp]
    public void Start()
    {
        faults.Clear();
        Log.Written += Listen;
        runtime = new Runtime();
    }

    [TearDown]
    public void End()
    {
        Log.Written -= Listen;
        runtime.Dispose();
    }

    [Test]
    public void Every_layout_opens_and_closes_without_a_complaint()
    {
        var names = runtime.Layouts.Names.ToList();
        Assert.That(names, Has.Count.GreaterThan(400));
        foreach (var name in names)
        {
            var view = runtime.Scenes.Persistent.Add(runtime.Layouts.Build(name));
            runtime.RunFrame(1 / 60.0);
            view.Destroy();
        }
        Assert.That(faults, Is.Empty);
    }

    private void Listen(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            faults.Add(entry.Message + entry.StackTrace);
    }
}
