using System.Diagnostics;

namespace Engine.Tests;

public sealed class ApplicationTests
{
    [Test]
    public void One_that_fails_keeps_no_other_from_saving()
    {
        using var runtime = new Runtime();
        var (application, heard) = (runtime.Application, new List<string>());
        Action<string> fail = _ => throw new InvalidOperationException("Broken");
        foreach (var tell in new[] { fail, heard.Add })
        {
            application.FocusChanged += _ => tell("focus");
            application.Paused += _ => tell("pause");
            application.Leaving += async () =>
            {
                tell("leaving");
                await Wait.NextFrame();
                tell("left");
            };
            application.Quitting += () => tell("quitting");
            application.Ended += () => tell("ended");
        }
        application.SetFocus(false);
        application.SetPaused(true);
        Assert.That(application.IsReadyToEnd(), Is.False);
        runtime.Step(0.1);
        Assert.That(application.IsReadyToEnd());
        application.End();
        Assert.That(heard, Is.EqualTo(new[] { "focus", "pause", "leaving", "left", "quitting", "ended" }));
    }

    [Test]
    public void A_double_click_on_a_link_opens_one_page()
    {
        using var runtime = new Runtime();
        var opened = new List<string>();
        runtime.Application.AddressOpened += opened.Add;
        foreach (var page in new[] { "a", "a", "b" })
            runtime.Application.OpenAddress($"https://{page}.example/");
        runtime.Step(2);
        runtime.Application.OpenAddress("https://b.example/");
        Assert.That(opened, Is.EqualTo(new[] { "https://a.example/", "https://b.example/", "https://b.example/" }));
    }

    [Test]
    [Platform("Linux")]
    public void The_player_is_told_when_there_is_no_browser()
    {
        var folder = Directory.CreateTempSubdirectory("kova-browser-").FullName;
        var helper = Path.Combine(folder, "xdg-open");
        File.WriteAllText(helper, "#!/bin/sh\nexit 3\n");
        Process.Start("chmod", ["+x", helper]).WaitForExit();
        var path = Environment.GetEnvironmentVariable("PATH");
        Environment.SetEnvironmentVariable("PATH", $"{folder}:{path}");
        try
        {
            using var runtime = new Runtime(new RuntimeOptions { IsWindowed = true });
            var isTold = false;
            runtime.Application.AddressRefused += () => isTold = true;
            runtime.Application.OpenAddress("https://a.example/");
            for (var clock = Stopwatch.StartNew(); !isTold && clock.Elapsed.TotalSeconds < 30;)
                runtime.Step(0.1);
            Assert.That(isTold);
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
            Directory.Delete(folder, recursive: true);
        }
    }

    [TestCase("HTTP://a.example/b c?\"; calc & #$(calc)", "http://a.example/b%20c?%22;%20calc%20&%20#$(calc)")]
    [TestCase("javascript:alert(1)//https://a.example/")]
    [TestCase("file:///etc/passwd")]
    [TestCase("/bin/sh")]
    [TestCase(@"\\a.example\share\program.exe")]
    [TestCase(@"C:\Windows\System32\calc.exe")]
    [TestCase("steam://run/1")]
    [TestCase("--version")]
    [TestCase("")]
    public void A_link_opens_pages_and_starts_no_program(string link, string? opened = null)
    {
        using var runtime = new Runtime();
        string? seen = null;
        runtime.Application.AddressOpened += address => seen = address;
        runtime.Application.OpenAddress(link);
        Assert.That(seen, Is.EqualTo(opened));
    }
}
