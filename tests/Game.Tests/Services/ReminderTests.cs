using Game.Services.Device;
using Game.Tests.Data;
using Sdk.Push;

namespace Game.Tests.Services;

/// <summary>Tests the reminders that the desktop shows to a player who has left the game at half past nine in the evening.</summary>
public sealed class ReminderTests
{
    private static readonly DateTime evening = new(2026, 3, 1, 21, 30, 0);
    private static readonly int regeneration = Configs.Current.actionPointRegenSec;

    private TemporaryFolder folder = null!;
    private SavedPlayer player = null!;
    private APush push = null!;

    [SetUp]
    public void Open() => Begin(time: null);

    [TearDown]
    public void Close()
    {
        player.Dispose();
        folder.Dispose();
    }

    [TestCase("", "FirstPush 23:50", Description = "a new player, on the next evening")]
    [TestCase("bonus 60", "RewardX10Push 10:30", Description = "by night: in the morning")]
    [TestCase("bonus 60, night", "RewardX10Push 1:00")]
    [TestCase("bonus 4380", "RewardX10Push 3.10:30", Description = "due in three days by night: on the morning after")]
    [TestCase("bonus 450", "RewardX10Push 10:30", Description = "due at five: on that morning")]
    [TestCase("bonus 780, relic 790", "RewardX10Push 13:00")]
    [TestCase("bonus 780, relic 790, relics", "FreeRelicSummonPush 13:10, RewardX10Push 13:00")]
    [TestCase("bonus 780, off", "")]
    [TestCase("probe 780", "ProbePush 13:00")]
    [TestCase("probe 780, camp", "IdleDungeonPush 12:00", Description = "the last of three stands for all")]
    public void The_desktop_reminds_of_what_will_be_ready(string situation, string expected)
    {
        foreach (var step in situation.Split(", ", StringSplitOptions.RemoveEmptyEntries))
            Arrange(step.Split(' ')[0], int.Parse("0" + step.Split(' ').ElementAtOrDefault(1)));
        var now = player.Game.Runtime.Clock.UtcNow;
        player.Game.Runtime.Application.SetFocus(false);
        Assert.That(string.Join(", ", player.Game.Runtime.Reminders.Planned.Select(one => $"{KeyOf(one.Title)} {Round(one.DueUtc - now)}")), Is.EqualTo(expected));
        player.Game.Runtime.Application.SetFocus(true);
        Assert.That(player.Game.Runtime.Reminders.Planned, Is.Empty);
    }

    [Test]
    public void It_is_night_where_he_is_now_and_not_where_he_began_to_play()
    {
        Close();
        var time = new TaskCompletionSource<DateTime?>();
        Begin(time.Task);
        time.SetResult(evening.AddHours(10));   // the game's days are still those of the place where he began
        player.Game.Step(1);
        The_desktop_reminds_of_what_will_be_ready("bonus 60", "RewardX10Push 10:30");
    }

    [TestCase(6, null)]
    [TestCase(3, "ActionPointPush")]
    public void Who_is_tired_hears_when_he_is_awake_again(int points, string? expected)
    {
        push.SetNightPush(1);
        var energy = player.DataBase.GetLobby().GetActionPointData();
        energy.UseActionPoint(energy.GetActionPoint() - points);
        var full = player.Game.Runtime.Clock.UtcNow.AddSeconds((double)regeneration * (Configs.Current.GetMaxActionPoint() - points));
        player.Game.Runtime.Application.End();
        var reminder = player.Game.Runtime.Reminders.Planned.FirstOrDefault(one => one.Id == 5);
        Assert.That(reminder?.Title, Is.EqualTo(expected == null ? null : RowText.GetText(expected)));
        if (reminder != null)
            Assert.That(reminder.DueUtc, Is.EqualTo(full).Within(TimeSpan.FromSeconds(1)));
    }

    [Test]
    public void Who_says_no_is_not_asked_again_and_finds_the_page_on_which_he_can_change_his_mind()
    {
        Runtime.Current.Settings.Delete("PostNotifications");
        player.Game.Runtime.Layouts.AddClasses(typeof(NotificationForm).Assembly);
        var asked = push.RequestPermission();
        player.Game.Step(0.5);
        player.Game.Tap(player.Game.Find<NotificationForm>()!.btnNo);
        player.Game.Run(asked);
        Assert.That((push.HasPostPermission(), push.RequestPermission().IsCompleted), Is.EqualTo((false, true)));
        player.Game.Runtime.Application.SetFocus(false);
        Assert.That(player.Game.Runtime.Reminders.Planned, Is.Empty);
        player.Game.Runtime.Application.SetFocus(true);

        var page = push.AllowReminders();
        player.Game.Step(0.5);
        player.Game.Runtime.Application.SetFocus(false);
        player.Game.Runtime.Application.SetFocus(true);
        Assert.That(page.IsCompleted, Is.False, "whoever looks at another window has not left the page");
        player.Game.Tap(player.Game.Find<NotificationPage>()!.areAllowed);
        player.Game.Tap(player.Game.Find<NotificationPage>()!.btnBack);
        player.Game.Run(page);
        Assert.That(push.HasPostPermission());
    }

    private void Begin(Task<DateTime?>? time)
    {
        folder = new TemporaryFolder();
        player = new SavedPlayer(folder.Path, utcStart: TimeZoneInfo.ConvertTimeToUtc(evening, TimeZoneInfo.Local), time: time);
        player.Login();
        Runtime.Current.Settings.SetInt("PostNotifications", 1);
        push = player.Game.Place(new APush());
    }

    private void Arrange(string what, int minutes)
    {
        var (data, at) = (player.DataBase, player.DataBase.Now.AddMinutes(minutes).AddSeconds(0.5));
        switch (what)
        {
            case "bonus":
                data.GetSchedule().GetSchedule(ScheduleDataId.DungeonX2).SetAt(at);
                break;
            case "relic":
                data.GetSchedule().GetSchedule(ScheduleDataId.FreeSummonRelic).SetAt(at);
                break;
            case "probe":
                var probe = data.GetWorldMap().GetProbe(data.Tables.GetRows<RowProbe>().First(row => !row.Lock).Id);
                probe.Start(1, 0, 0);
                probe.GetSchedule().SetAt(at);
                break;
            case "camp":
                while (!data.GetOperationRank().IsUnlocked(OperationRankUnlock.IdleDungeon))
                    data.GetOperationRank().LevelUp();
                data.GetLobby().GetIdleDungeon();
                break;
            case "relics":
                push.SetRelicPush(1);
                break;
            case "night":
                push.SetNightPush(1);
                break;
            case "off":
                push.SetPushEnabled(0);
                break;
        }
    }

    private static string KeyOf(string title) =>
        new[] { "FirstPush", "FreeRelicSummonPush", "RewardX10Push", "ProbePush", "IdleDungeonPush", "ActionPointPush" }.First(key => RowText.GetText(key) == title);

    private static string Round(TimeSpan time)
    {
        var minutes = (int)Math.Round(time.TotalMinutes);
        return (minutes >= 1440 ? $"{minutes / 1440}." : "") + $"{minutes / 60 % 24}:{minutes % 60:00}";
    }
}
