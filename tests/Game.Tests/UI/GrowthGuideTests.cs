using Game.Tests.Data;
using Game.UI.Common;

namespace Game.Tests.UI;

/// <summary>Tests the advice before and after a dungeon that is too hard.</summary>
public sealed class GrowthGuideTests
{
    private const int TooStrong = 11;
    private const int AllStars = 12;

    private readonly List<string> answers = [];
    private TemporaryFolder folder = null!;
    private SavedPlayer player = null!;
    private UIGrowthGuide guide = null!;

    [SetUp]
    public void Start()
    {
        folder = new TemporaryFolder();
        player = new SavedPlayer(folder.Path);
        guide = player.Game.PlaceView<UIGrowthGuide>();
    }

    [TearDown]
    public void End()
    {
        player.Dispose();
        folder.Dispose();
    }

    [Test]
    public void Everybody_who_asks_is_answered_once()
    {
        Show(TooStrong);
        Show(AllStars);
        Assert.That(answers, Is.EqualTo(new[] { "11 False" }), "another guide has taken its place");
        Read();
        guide.btnShortCut.Click();
        Assert.That((answers[^1], guide.IsOpen()), Is.EqualTo(("12 True", false)));
        Show(TooStrong);
        guide.Close();
        guide.Close();
        Assert.That(answers, Is.EqualTo(new[] { "11 False", "12 True", "11 False" }));
    }

    [Test]
    public void Whoever_does_not_want_it_today_is_left_alone_until_tomorrow()
    {
        Show(TooStrong);
        Read();
        guide.toggleConfirm.IsOn = true;
        guide.Close();
        Show(TooStrong);
        Assert.That((guide.IsOpen(), answers[^1]), Is.EqualTo((false, "11 True")));
        guide.GrowthGuide(TooStrong, isTaken => answers.Add($"{isTaken}"), skipIsOk: false);
        Assert.That((guide.IsOpen(), answers[^1]), Is.EqualTo((false, "False")));
        Show(AllStars);
        Assert.That((guide.IsOpen(), guide.toggleConfirm.IsOn), Is.EqualTo((true, false)), "that was about the other one");
        Show(TooStrong);
        Assert.That(answers[^2..], Is.EqualTo(new[] { "False", "11 True" }), "the other one is still read");
        guide.Close();
        player.Game.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(-30));
        Show(TooStrong);
        Assert.That(guide.IsOpen(), "today was another day when the clock was wrong");
    }

    private void Show(int id) => guide.GrowthGuide(id, isTaken => answers.Add($"{id} {isTaken}"), skipIsOk: true);

    private void Read()
    {
        player.Game.Step(0.1);
        Assert.That(guide.shortCut.ActiveSelf, Is.False);
        guide.dialogue.OnTap();
        guide.dialogue.OnTap();
        player.Game.Step(0.1);
        Assert.That(guide.shortCut.ActiveSelf);
    }
}
