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
}
