using System.Numerics;
using Engine.UI;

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

    [TestCase("UIPageDungeon")]
    [TestCase("UIPageLobbyEquipNew")]
    public void An_open_view_allocates_nothing(string name)
    {
        runtime.Scenes.Persistent.Add(runtime.Layouts.Build(name));
        Play(60);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play(60);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);

        void Play(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                runtime.Input.MoveTo(new Vector2(i * 30, i * 18));
                runtime.RunFrame(1 / 60.0);
                runtime.Painter.Paint();
            }
        }
    }

    [TestCase(2560, 1080)]
    [TestCase(1024, 768)]
    public void An_open_view_follows_the_window(int width, int height)
    {
        foreach (var name in runtime.Layouts.Names.Where(name => name.StartsWith("UIP", StringComparison.Ordinal)))
        {
            runtime.Screen.SetWindow(1920, 1080);
            var open = Open(name);
            runtime.Screen.SetWindow(width, height);
            runtime.RunFrame(1 / 60.0);
            var fresh = Open(name);
            var moved = open.GetAllInChildren<Element>().Zip(fresh.GetAllInChildren<Element>())
                .Where(pair => Vector2.Distance(pair.First.ScreenBox.Min, pair.Second.ScreenBox.Min) > 0.5f
                    || Vector2.Distance(pair.First.ScreenBox.Max, pair.Second.ScreenBox.Max) > 0.5f)
                .Select(pair => $"{pair.First.Entity.Name}: {pair.First.ScreenBox} instead of {pair.Second.ScreenBox}");
            Assert.That(moved, Is.Empty, name);
            open.Destroy();
            fresh.Destroy();
        }

        Entity Open(string name)
        {
            var view = runtime.Layouts.Build(name);
            if (view.Get<Canvas>() == null)
                view.Add(new Canvas());
            runtime.Scenes.Persistent.Add(view);
            runtime.Step(0.25);   // until it rests
            return view;
        }
    }

    /// <summary>With the fonts of this machine: the label must not become tiny, leave its place or end with dots.</summary>
    [Test]
    public void Every_label_fits_its_place_in_every_language()
    {
        runtime.Dispose();
        runtime = new Runtime(new RuntimeOptions { HasFonts = true });
        var columns = File.ReadLines(Path.Combine(runtime.Assets.ContentFolder, "texts", "texts.tsv")).Skip(1)
            .Select(line => line.Split('\t')).ToDictionary(row => row[0], row => row);
        var views = runtime.Layouts.Names.Select(runtime.Layouts.Build).ToList();
        foreach (var view in views)
        {
            if (view.Get<Canvas>() == null)
                view.Add(new Canvas());
            runtime.Scenes.Persistent.Add(view);
        }
        string[] languages = ["en", "ko", "ja", "zh-Hans", "zh-Hant", "de", "fr", "es", "pt", "ru"];
        var misfits = new HashSet<string>();
        for (var i = 0; i < languages.Length; i++)
        {
            var column = i + 2;
            runtime.Fonts.Language = languages[i];
            runtime.Interface.FindText = key => columns.GetValueOrDefault(key)?[column];
            runtime.Interface.RefreshTexts();
            runtime.RunFrame(1 / 60.0);
            foreach (var text in views.SelectMany(view => view.GetAllInChildren<Text>()))
            {
                var runs = text.Lines.Runs;
                if (text.LabelKey == null || runs.Count == 0 || text.Element.Width == 0)
                    continue;
                var isWider = runs.Max(run => run.X + run.Width) - runs.Min(run => run.X) > text.Element.Width + 4;
                if (isWider || text.Lines.Size < 14 || runs[^1].Source == "…")
                    misfits.Add($"{languages[i]} {text.LabelKey}: {text.Content}");
            }
        }
        Assert.That(misfits, Is.Empty);
        Assert.That(faults, Is.Empty, "a font for every sign");
    }

    private void Listen(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            faults.Add(entry.Message + entry.StackTrace);
    }
}
