using System.Numerics;
using System.Text.Json;
using Engine.Animation;
using Engine.UI;

namespace Engine.Tests.UI;

public sealed class LayoutTests
{
    private readonly List<string> faults = [];
    private Runtime runtime = null!;

    [SetUp]
    public void Start()
    {
        Log.Written += Listen;
        runtime = Open(new RuntimeOptions());
    }

    [TearDown]
    public void End()
    {
        Log.Written -= Listen;
        runtime.Dispose();
    }

    // Opens a runtime that has the looks which views ask for. In the game, the game itself adds them.
    private static Runtime Open(RuntimeOptions options)
    {
        var runtime = new Runtime(options);
        foreach (var look in new[] { "mine", "hive", "forge", "frost" })
            runtime.Sprites.AddLook(look, "837aa8", "ffffff");
        return runtime;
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

    [TestCase("UIBannerVip", "monster/treasure-pig-big", true)]
    [TestCase("UIPageTitle", "runner", false, Description = "its view moves it")]
    public void Drawings_stir_by_habit(string layout, string drawing, bool stirs)
    {
        runtime.Stirring.AddHabit("monster/", "breathe");
        runtime.Scenes.Persistent.Add(runtime.Layouts.Build(layout));
        var pig = runtime.Scenes.FindAll<Image>().Single(image => image.Entity.Name == drawing).Transform;
        var height = pig.LocalScale.Y;
        runtime.Step(0.4);
        Assert.That(pig.LocalScale.Y != height, Is.EqualTo(stirs));
    }

    [Test]
    public void A_row_makes_room_for_a_longer_text_inside_of_a_widget()
    {
        var text = runtime.Scenes.Persistent.Add(runtime.Layouts.Build("UIFixedWeaponMagazine")).GetInChildren<Text>()!;
        foreach (var ammo in (string[])["8", "128"])
        {
            text.Content = ammo;
            runtime.RunFrame(1 / 60.0);
            Assert.That(text.Entity.Get<Element>()!.Width, Is.GreaterThanOrEqualTo(text.WidthAt(text.Size)), ammo);
        }
    }

    [Test]
    public void A_widget_hands_its_words_on_to_the_one_that_it_is_made_of()
    {
        var menu = runtime.Scenes.Persistent.Add(runtime.Layouts.Build("UISideMenuButtons"));
        Assert.That(menu.GetAllInChildren<Text>(includeInactive: true).Select(text => text.Content), Does.Contain("First week").And.Contain("Second week"));
    }

    [Test]
    public void A_plate_is_as_wide_as_the_row_that_it_holds()
    {
        var bubble = runtime.Scenes.Persistent.Add(runtime.Layouts.Build("UIBubbleBaseCamp"));
        var plate = bubble.Find("button").Get<Element>()!;
        var widths = new List<float>();
        foreach (var hidden in (Entity[])[bubble.Find("levelUp"), bubble.Find("checkStar").Parent!, bubble.Find("condition")])
        {
            hidden.SetActive(false);
            runtime.RunFrame(1 / 60.0);
            widths.Add(plate.Width);
        }
        Assert.That(widths, Is.EqualTo(new[] { 542, 392, 92 }));
    }

    [TestCase("UIPageDungeon")]
    [TestCase("UIPageLobbyEquipNew")]
    public void An_open_view_allocates_nothing(string name)
    {
        var number = runtime.Scenes.Persistent.Add(runtime.Layouts.Build(name)).GetInChildren<Text>()!;
        Play(60);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play(60);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);

        void Play(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                runtime.Input.MoveTo(new Vector2(i * 30, i * 18));
                number.Content = i % 2 == 0 ? "12" : "345";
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
                .Where(pair => pair.First.Entity.Get<Animator>() == null)   // an animated element never stands still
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
            runtime.Step(0.25);   // the view has stopped moving by then
            return view;
        }
    }

    /// <summary>No text is cut off, tiny, beside its place or over something else. Uses the fonts of this machine.</summary>
    [TestCase(1920, 1080)]
    [TestCase(1440, 1080)]
    public void Every_view_can_be_read_in_every_language(int width, int height)
    {
        runtime.Dispose();
        runtime = Open(new RuntimeOptions { HasFonts = true });
        runtime.Screen.SetWindow(width, height);
        var columns = File.ReadLines(Path.Combine(runtime.Assets.ContentFolder, "texts", "texts.tsv"))
            .Select(line => line.Split('\t')).ToDictionary(row => row[0], row => row);
        using var settings = JsonDocument.Parse(File.ReadAllText(Path.Combine(runtime.Assets.ContentFolder, "settings", "Fonts.json")));
        var fonts = settings.RootElement.GetProperty("Elements").EnumerateArray()
            .ToDictionary(one => one.GetProperty("Language").GetString()!, one => one.GetProperty("Font").GetString()!);
        var canvas = runtime.Scenes.Persistent.Add(new Entity("Canvas"));
        canvas.Add(new Canvas());
        var misfits = new HashSet<string>();
        foreach (var name in runtime.Layouts.Names.Where(name => name != "HUD"))   // the cards of the HUD lie over each other, as it only shows one at a time
        {
            var view = runtime.Layouts.Build(name);
            if (view.Get<Canvas>() != null)
                runtime.Scenes.Persistent.Add(view);
            else
                view.SetParent(canvas, keepWorldPlace: false);   // a widget needs a canvas, and is shown in its middle
            runtime.Step(0.25);
            foreach (var (column, language) in columns["key"].Index().Skip(2))   // the languages come after the key and the note
            {
                runtime.Fonts.Language = fonts.GetValueOrDefault(language, "en");
                runtime.Interface.FindText = key => columns.GetValueOrDefault(key)?[column];
                runtime.Interface.RefreshTexts();
                runtime.RunFrame(1 / 60.0);
                misfits.UnionWith(runtime.Interface.FindBadTexts().Select(fault => $"{name} in {language}: {fault}"));
            }
            view.Destroy();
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
