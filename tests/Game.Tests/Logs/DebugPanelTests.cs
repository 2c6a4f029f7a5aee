/*
 * Drives the testers' panel of the common logs inside a running game by pressing the words it
 * shows, then checks what reaches the collector, the clipboard and the screen. Open builds a fresh
 * folder, game and panel before each test, and End takes them down. Press lets the game run a
 * short step after the tap, so the next line can already check the effect.
 */
using Sdk.Logs;
using Sdk.Logs.Testing;

namespace Game.Tests.Logs;

public sealed class DebugPanelTests
{
    private TemporaryFolder folder = null!;
    private LoggingGame game = null!;

    [SetUp]
    public void Open()
    {
        folder = new TemporaryFolder();
        game = new LoggingGame(folder.Path);
        game.Runtime.Screen.SetWindow(1080, 4000);   // the window is so high that nothing has to be scrolled
        QelCommonLogDebugPanel.Open();
        game.Step(0.1);
    }

    [TearDown]
    public void End()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Test]
    public void Every_button_sends_what_the_collector_takes()
    {
        Press("DEV로 초기화");
        Assert.That(QelCommonLog.IsInitialized, Is.False, "nobody has said who he is");
        Press("테스트 UID", right: 600);   // puts the cursor into the field beside these words
        game.Runtime.Input.Type("tester");
        game.Step(0.1);
        Press("DEV로 초기화");
        Assert.That((QelCommonLog.UserId, QelCommonLog.Endpoint), Is.EqualTo(("tester", "http://dev.example/log/v2")));

        Press("전체 한 번에");
        game.Step(0.1);
        Assert.That(game.ArrivedNames, Is.EquivalentTo(new[]
        {
            "15000", "stage/enter", "stage/giveup", "stage/clear/success", "stage/clear/fail", "hero/upgrade", "currency/cash/incr", "currency/cash/decr",
            "register", "access", "shop/show", "shop/buy",
        }));
        Assert.That(game.Collector.Arrivals.SelectMany(arrival => arrival.Faults), Is.Empty);

        // The twelve logs above have arrived, so only requests for the bundle are counted from
        // here. Its 150 logs take two requests, while Accepted still holds the earlier ones: 12 +
        // 150 = 162.
        game.Wire.Requests.Clear();
        Press("150건 묶음 전송");
        Press("최소화");
        game.Step(61);
        Assert.That((game.Wire.Requests.Count, QelCommonLogStats.Accepted), Is.EqualTo((2, 162)));
    }

    [Test]
    public void Nobody_tests_on_the_players_collector()
    {
        // Initialize sets IsService, and with that the panel shows the notice that sending is
        // blocked instead of the buttons that send.
        game.Initialize();
        game.Step(0.1);
        Assert.That((Shows("전송 차단"), Shows("전체 한 번에")), Is.EqualTo((true, false)));
        Press("닫기");
        Assert.That((QelCommonLogDebugPanel.Instance, Shows("전송 차단")), Is.EqualTo(((QelCommonLogDebugPanel?)null, false)));
    }

    [Test]
    public void It_keeps_the_newest_lines_and_copies_those_that_it_shows()
    {
        var copied = "";
        game.Runtime.Application.TextCopied += text => copied = text;
        // These are 401 lines, and the long one below makes 402. The panel keeps 400, so 0 and 1
        // drop out. The filter for SDK lines hides the long one too, which leaves 2 to 400, or 399
        // lines.
        for (var i = 0; i <= 400; i++)
            Log.Info($"[QelCommonLog] {i}");
        Log.Info(new string('x', 3000));
        Press("복사");
        Assert.That(copied.Split('\n', StringSplitOptions.RemoveEmptyEntries), Has.Length.EqualTo(399));
        Assert.That(copied, Does.StartWith($"{game.Runtime.Clock.UtcNow.ToLocalTime():HH:mm:ss} I [QelCommonLog] 2"));
        // With the filter off the long line appears as well, cut short and marked at its end.
        Press("☑  SDK 로그만");
        Press("복사");
        Assert.That(copied.TrimEnd(), Does.EndWith("x …(생략)"));
    }

    [Test]
    public void Players_have_no_panel()
    {
        game.Dispose();
        using (var release = new TestGame(options: new RuntimeOptions { IsForTesters = false }))
        {
            QelCommonLogDebugPanel.Open();
            release.Step();
            Assert.That((release.Find<QelCommonLogDebugPanel>(), QelCommonLogDebugPanel.Instance), Is.EqualTo(((QelCommonLogDebugPanel?)null, (QelCommonLogDebugPanel?)null)));
        }
        // End disposes the game after this test too, so the field needs a live one again.
        game = new LoggingGame(folder.Path);
    }

    private bool Shows(string text) => game.Runtime.ShowsInPanels(text);

    private void Press(string text, float right = 0) => game.Runtime.PressInPanel(text, right);
}
