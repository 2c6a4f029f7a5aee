using Game.Platform.Accounts;
using Game.Platform.Cloud;

namespace Game.Tests.Platform;

public sealed class CloudTests
{
    private TwoDevices devices = null!;

    private string Home => $"users/{devices.First.Account.UserId}";

    [SetUp]
    public void Open() => devices = new TwoDevices();

    [TearDown]
    public void Close() => devices.Dispose();

    [Test]
    public void Documents_merge_and_keep_every_kind_of_value()
    {
        var values = new Dictionary<string, object?>
        {
            ["text"] = "é \"quoted\"",
            ["yes"] = true,
            ["number"] = long.MaxValue,
            ["decimal"] = 2.0,
            ["bytes"] = new byte[] { 0, 255 },
            ["list"] = new List<object?> { 1L, "two" },
            ["none"] = null,
            ["map"] = new Dictionary<string, object?> { ["kept"] = 1L, ["changed"] = 1L },
        };
        Run(devices.First.Documents.SetMerged(Home, values));
        Run(devices.First.Documents.Update(Home, new Dictionary<string, object?>
        {
            ["map"] = new Dictionary<string, object?> { ["changed"] = 2L },
            ["time"] = CloudValue.ServerTime,
        }));
        values["map"] = new Dictionary<string, object?> { ["kept"] = 1L, ["changed"] = 2L };
        values["time"] = devices.Runtime.Clock.UtcNow;
        Assert.That(Run(devices.Second.Documents.GetFromServer(Home)).Fields, Is.EqualTo(values));

        Assert.That(() => Run(devices.First.Documents.Update($"{Home}/save/none", values)), Throws.TypeOf<CloudException>().With.Message.Contains("NOT_FOUND"));
        Assert.That(() => Run(devices.First.Documents.SetMerged("users/other", values)), Throws.TypeOf<CloudException>().With.Message.Contains("PERMISSION_DENIED"));
        Assert.That(() => Run(devices.First.Documents.Get("users/other")), Throws.TypeOf<CloudException>().With.Message.Contains("PERMISSION_DENIED"));
    }

    [Test]
    public void A_listener_sees_own_changes_at_once_and_those_of_others_soon()
    {
        var seen = new List<string>();
        devices.First.Connection.DelaySec = 1;
        using var listener = devices.First.Documents.Listen(Home, document =>
            seen.Add($"{document.Find<string>("by")} {document.FindTime("at").HasValue} {document.HasPendingWrites} {document.IsFromCache}"));
        Run(devices.First.Documents.SetMerged(Home, Change("me")));
        Run(devices.Second.Documents.SetMerged(Home, Change("other")));
        devices.Runtime.Step(0.5);
        devices.First.Connection.IsCut = true;
        var waiting = devices.First.Documents.SetMerged(Home, Change("offline"));
        devices.Runtime.Step(5);
        Assert.That(waiting.IsCompleted, Is.False);
        devices.First.Connection.IsCut = false;
        Run(waiting);
        Assert.That(seen, Is.EqualTo(new[]
        {
            " False False False", "me False True False", "me True False False", "other True False False",
            "offline False True True", "offline True False False",
        }));

        static Dictionary<string, object?> Change(string by) => new() { ["by"] = by, ["at"] = CloudValue.ServerTime };
    }

    [Test]
    public void A_listener_that_fails_once_hears_the_next_change()
    {
        var heard = 0;
        using var listener = devices.First.Documents.Listen(Home, _ =>
        {
            if (heard++ == 0)
                throw new InvalidOperationException("not now");
        });
        Run(devices.Second.Documents.SetMerged(Home, new Dictionary<string, object?> { ["by"] = "other" }));
        devices.Runtime.Step(1);
        Assert.That(heard, Is.GreaterThan(1));
    }

    [Test]
    public void The_account_is_remembered_until_it_is_gone()
    {
        var id = devices.First.Account.UserId;
        Assert.That(devices.Second.Account.UserId, Is.EqualTo(id), "both devices play with one account");
        using (var restarted = devices.Open("first"))
        {
            Assert.That((AuthService.UserId, AuthService.IsAnonymous), Is.EqualTo((id, true)));
            restarted.Connection.IsCut = true;
            Assert.That(Run(AuthService.EnsureSignedInAsync()), "offline the game goes on with the known account");

            restarted.Connection.IsCut = false;
            Run(restarted.Accounts.Link(new AccountIdentity("google.com", "me")));
            Assert.That(AuthService.IsProviderLinked(ManualProvider.Google));
            Assert.That(() => Run(restarted.Accounts.Link(new AccountIdentity("google.com", "other"))), Throws.TypeOf<AccountException>());
            restarted.Accounts.SignOut();
            Run(restarted.Accounts.SignIn(new AccountIdentity("google.com", "me")));
            Assert.That(restarted.Accounts.CurrentUser!.Id, Is.EqualTo(id));
        }

        using (var store = new Engine.Storage.DocumentStore(devices.CloudFile, Assert.Fail))
            store.Write($"accounts/{id}", CloudValue.Write(new Dictionary<string, object?> { ["disabled"] = true }));
        using var next = devices.Open("first");
        Assert.That(AuthService.UserId, Is.Not.EqualTo(id).And.Not.Empty);
    }

    [Test]
    public void A_mail_is_handed_out_again_until_its_claim_is_confirmed()
    {
        using (var store = new Engine.Storage.DocumentStore(devices.CloudFile, Assert.Fail))
        {
            foreach (var (id, day) in (ReadOnlySpan<(string, int)>)[("old", 1), ("new", 3), ("middle", 2)])
                store.Write($"globalMail/{id}", CloudValue.Write(new Dictionary<string, object?> { ["createdAt"] = new DateTime(2026, 1, day), ["items"] = new List<object?> { 9901L } }));
        }
        foreach (var id in (ReadOnlySpan<string>)["old", "new", "middle"])
            Assert.That(Call("claimGlobalMail", id)["created"], Is.True);
        Assert.That(Call("claimGlobalMail", "new")["created"], Is.False);

        var token = Call("claimMail", "new")["claimToken"];
        Assert.That(Call("claimMail", "new")["claimToken"], Is.EqualTo(token));
        Assert.That(() => Call("confirmMail", "new"), Throws.TypeOf<CloudException>());
        Call("confirmMail", "new", token);
        Assert.That(Call("claimMail", "new")["completed"], Is.True);

        var open = new CloudQuery($"{Home}/mail", "createdAt", 1) { FilterField = "state", FilterValues = ["unclaimed", "claiming"] };
        Assert.That(Run(devices.First.Documents.Query(open)).Select(mail => mail.Id), Is.EqualTo(new[] { "middle" }));

        IReadOnlyDictionary<string, object?> Call(string name, string mailId, object? token = null) =>
            Run(devices.First.Functions.Call(name, new Dictionary<string, object?> { ["mailId"] = mailId, ["claimToken"] = token }))!;
    }

    [Test]
    public void Letters_to_everybody_may_be_written_plainly_and_the_last_is_the_newest()
    {
        using var content = new TemporaryFolder();
        content.Write("settings/GlobalMail.json", """{ "expired": { "expireAt": "2025-12-01" }, "plain": { "title": "Hello", "expireAt": "2026-02-01" }, "empty": {}, "none": 1 }""");
        using var readers = new TwoDevices(new RuntimeOptions { ContentFolder = content.Path });
        var letters = readers.Runtime.Run(readers.First.Documents.Query(new CloudQuery("globalMail", "createdAt", 9)));
        Assert.That(letters.Select(letter => (letter.Id, letter.Find<string>("title"), letter.FindTime("expireAt")?.Month)), Is.EqualTo(new (string, string?, int?)[]
        {
            ("empty", "", null), ("plain", "Hello", 2),
        }));
    }

    private void Run(Task task) => devices.Runtime.Run(task);

    private T Run<T>(Task<T> task) => devices.Runtime.Run(task);
}
