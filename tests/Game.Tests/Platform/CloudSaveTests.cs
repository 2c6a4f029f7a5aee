using System.Text;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Saves;

namespace Game.Tests.Platform;

public sealed class CloudSaveTests
{
    private TwoDevices devices = null!;

    private string Document => FirestoreCloudSave.CurrentDocument(devices.First.Account.UserId);

    [SetUp]
    public void Open() => devices = new TwoDevices();

    [TearDown]
    public void Close() => devices.Dispose();

    [Test]
    public void A_save_reaches_the_other_device_and_an_older_one_never_replaces_it()
    {
        var first = new FirestoreCloudSave(devices.First);
        Assert.That(Run(first.LoadAsync()), Is.EqualTo(CloudPayload.Missing()));
        Assert.That(Run(first.SaveAsync("five", 5)));
        Assert.That(Run(first.SaveAsync("again", 5)), Is.False);
        Assert.That(Run(new FirestoreCloudSave(devices.Second).LoadAsync()), Is.EqualTo(CloudPayload.Found("five", 5)));
        Assert.That(Run(new FirestoreCloudSave(devices.First).SaveAsync("older", 4)), Is.False, "not even after a restart");

        // The first of two overlapping uploads takes longer.
        devices.First.Connection.DelaySec = 3;
        var slow = first.SaveAsync("six", 6);
        devices.Runtime.Step(1);
        devices.First.Connection.DelaySec = 0;
        var quick = first.SaveAsync("seven", 7);
        Run(Task.WhenAll(slow, quick));
        Assert.That(Run(first.LoadAsync()).Json, Is.EqualTo("seven"));
    }

    [Test]
    public void A_load_tells_a_missing_save_from_one_that_cannot_be_read()
    {
        var save = new FirestoreCloudSave(devices.First);
        devices.First.Connection.IsCut = true;
        Assert.That(Run(save.LoadAsync()), Is.EqualTo(CloudPayload.Fail()), "offline and never seen");
        devices.First.Connection.IsCut = false;

        Put(("challengeBy", "somebody"));
        Assert.That(Run(save.LoadAsync()), Is.EqualTo(CloudPayload.Missing()), "a document without a save");
        Put(("payload", Encoding.UTF8.GetBytes("plain")));
        Assert.That(Run(save.LoadAsync()), Is.EqualTo(CloudPayload.Found("plain", -1)), "no number, not compressed");
        devices.First.Connection.IsCut = true;
        Assert.That(Run(save.LoadAsync()), Is.EqualTo(CloudPayload.Found("plain", -1)), "offline, but seen before");
        devices.First.Connection.IsCut = false;
        Put(("payload", new byte[] { 0x1F, 0x8B, 1 }));
        Assert.That(Run(save.LoadAsync()), Is.EqualTo(CloudPayload.Found("", -1)), "damaged");
        var kept = devices.Runtime.Run(devices.First.Documents.GetFromServer(FirestoreCloudSave.PreviousDocument(devices.First.Account.UserId)));
        Assert.That(kept.Find<byte[]>("payload"), Is.EqualTo(new byte[] { 0x1F, 0x8B, 1 }), "for whoever may still make sense of it");

        Put(("payload", Encoding.UTF8.GetBytes("current")));
        Assert.That(Run(save.SaveBackupAsync("backup")));
        Assert.That(Run(save.LoadAsync()).Json, Is.EqualTo("current"), "a backup is a document of its own");
    }

    [TestCase(true, SessionState.ActiveOther)]
    [TestCase(false, SessionState.StaleOther, Description = "the owner cannot be reached")]
    public void A_second_device_takes_the_session_over(bool ownerAnswers, SessionState expected)
    {
        var (first, second) = (devices.First.Session, devices.Second.Session);
        var owner = new FirestoreCloudSave(devices.First);
        Assert.That(Run(first.ClaimSessionAsync()), "nothing to claim yet");
        Run(owner.SaveAsync("of the first", 1));
        first.StartWatching();
        var (flushed, lost) = (0, 0);
        first.FlushBeforeAnswer = () => owner.SaveAsync("just before", 2 + flushed++);
        first.SessionLost += () => lost++;
        devices.Runtime.Step(1);

        devices.First.Connection.IsCut = !ownerAnswers;
        var late = ownerAnswers ? null : owner.SaveAsync("offline", 3);
        var info = Run(second.InspectSessionAsync());
        Assert.That(info.State, Is.EqualTo(expected));
        Assert.That(info.OwnerDeviceId, Is.EqualTo(devices.First.DeviceId));
        Assert.That((flushed, first.IsAnswerWindowOpen()), Is.EqualTo((ownerAnswers ? 1 : 0, ownerAnswers)));

        Assert.That(Run(second.ClaimSessionAsync()));
        Assert.That(Run(new FirestoreCloudSave(devices.Second).SaveAsync("of the second", 3)));
        devices.First.Connection.IsCut = false;
        devices.Runtime.Step(1);
        Assert.That(late is null || !Run(late), "what waited for the connection is refused");
        Assert.That(Run(owner.SaveAsync("too late", 9)), Is.False);
        devices.Runtime.Step(700);
        Assert.That(lost, Is.EqualTo(1));
        Assert.That(Run(new FirestoreCloudSave(devices.Second).LoadAsync()).Json, Is.EqualTo("of the second"));
    }

    [Test]
    public void An_answer_from_a_time_when_the_clock_was_ahead_counts_only_once()
    {
        devices.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(1));
        Play(devices.First, "of the first");
        devices.Runtime.Step(1);
        Assert.That(Run(devices.Second.Session.InspectSessionAsync()).State, Is.EqualTo(SessionState.ActiveOther));
        devices.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(-1));
        devices.First.Connection.IsCut = true;
        Assert.That(Run(devices.Second.Session.InspectSessionAsync()).State, Is.EqualTo(SessionState.StaleOther));
    }

    [Test]
    public void Whoever_loses_his_connection_while_he_takes_over_does_not_wait_for_it()
    {
        Run(new FirestoreCloudSave(devices.First).SaveAsync("of the first", 1));
        var second = devices.Second;
        second.Connection.DelaySec = 1;
        var claim = second.Session.ClaimSessionAsync();
        devices.Runtime.Step(1.5);
        second.Connection.IsCut = true;
        Assert.That(Run(claim), Is.False);
        Assert.That(Run(second.Session.ChallengeOwnerAsync()), "who cannot be asked may be playing");
    }

    [Test]
    public void Who_comes_back_after_hours_without_a_connection_does_not_throw_out_whoever_plays_now()
    {
        var lost = new List<string>();
        devices.First.Session.SessionLost += () => lost.Add("first");
        devices.Second.Session.SessionLost += () => lost.Add("second");
        Play(devices.First, "of the first");
        devices.First.Connection.IsCut = true;
        devices.Runtime.Step(1000);
        Run(devices.Second.Session.ClaimSessionAsync());
        devices.Second.Session.StartWatching();
        devices.Runtime.Step(1);
        devices.First.Connection.IsCut = false;
        devices.Runtime.Step(400);
        Assert.That(lost, Is.EqualTo(new[] { "first" }));
    }

    [Test]
    public void A_restart_on_the_same_device_asks_nobody()
    {
        Run(new FirestoreCloudSave(devices.First).SaveAsync("save", 1));
        using var restarted = devices.Open("first");
        var start = devices.Runtime.Clock.RealTime;
        Assert.That(Run(restarted.Session.InspectSessionAsync()).State, Is.EqualTo(SessionState.Mine));
        Assert.That(devices.Runtime.Clock.RealTime - start, Is.LessThan(0.1));
        Assert.That(Run(restarted.Session.ClaimSessionAsync()));
        Assert.That(Run(new FirestoreCloudSave(restarted).SaveAsync("next", 2)));
    }

    [Test]
    public void The_session_follows_the_player_to_another_account()
    {
        var lost = 0;
        devices.First.Session.SessionLost += () => lost++;
        Play(devices.First, "first account");
        SwitchAccount(devices.First);
        Play(devices.First, "other account");
        Play(devices.Second, "first account");
        Assert.That(lost, Is.Zero, "somebody else plays with the account that was left");
        SwitchAccount(devices.Second);
        Play(devices.Second, "other account");
        Assert.That(lost, Is.EqualTo(1));
    }

    [Test]
    public void An_upload_for_the_account_that_was_left_ends_nothing_in_the_new_one()
    {
        var lost = 0;
        devices.First.Session.SessionLost += () => lost++;
        SwitchAccount(devices.Second);
        Play(devices.Second, "other account");
        Play(devices.First, "first account");

        devices.First.Connection.DelaySec = 3;
        var upload = new FirestoreCloudSave(devices.First).SaveAsync("under way", 2);
        devices.Runtime.Step(1);
        devices.First.Connection.DelaySec = 0;
        SwitchAccount(devices.First);
        Assert.That((Run(upload), lost), Is.EqualTo((false, 0)), "the other device has played there last, which is no reason to end the game");
    }

    private void SwitchAccount(CloudServices device)
    {
        CloudServices.Current = device;
        devices.Runtime.Run(device.Accounts.SignIn(new AccountIdentity("google.com", "other")));
        Run(AuthService.EnsureSignedInAsync());
    }

    private void Play(CloudServices device, string save)
    {
        Run(device.Session.ClaimSessionAsync());
        Assert.That(Run(new FirestoreCloudSave(device).SaveAsync(save, 1)));
        device.Session.StartWatching();
        devices.Runtime.Step(1);
    }

    private void Put(params (string Name, object Value)[] fields) =>
        devices.Runtime.Run(devices.First.Documents.SetMerged(Document, fields.ToDictionary(field => field.Name, field => (object?)field.Value)));

    private T Run<T>(Task<T> task) => devices.Runtime.Run(task);
}
