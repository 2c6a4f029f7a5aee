using Sdk.Push;
using Sdk.Remote;

namespace Game.Tests.Services;

public sealed class PushTests
{
    private readonly List<string> errors = [];
    private readonly Messaging messaging = new() { IsThere = true };
    private readonly Phone phone = new() { AreEnabled = true };
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = new TestGame();

    [TearDown]
    public void End() => game.Dispose();

    [TestCase("busy busy Available", true, 0.6, null)]
    [TestCase("UnavailableOther", false, 0, "Firebase dependency error: UnavailableOther")]
    [TestCase("broken", false, 0, "Unexpected error during initialization: broken")]
    [TestCase("busy*20 Available", false, 6, "Firebase dependency check contention did not resolve within 6s")]
    public void All_who_ask_hear_together_whether_messages_can_come(string script, bool expected, double seconds, string? error)
    {
        messaging.Dependencies = new(Expand(script));
        var push = Place(initializes: false);
        var (answers, start) = (new List<bool>(), game.Runtime.Clock.RealTime);
        push.Initialize(answers.Add);
        push.Initialize(answers.Add);
        game.RunUntil(() => answers.Count == 2);
        Assert.That((answers[0], answers[1], push.IsInitialized), Is.EqualTo((expected, expected, expected)));
        Assert.That(game.Runtime.Clock.RealTime - start, Is.EqualTo(seconds).Within(0.7));
        Assert.That(errors, Is.EqualTo(error == null ? [] : new[] { error }));
        if (error != null)
            game.ExpectError($"[FCM] {error}");
        messaging.Dependencies.Clear();
        push.Initialize(answers.Add);
        game.RunUntil(() => answers.Count == 3);
        Assert.That(answers[2], Is.True, "a failure can be tried again");
    }

    [TestCase("- broken abc", "abc", 0.4, null)]
    [TestCase("-*5", null, 0.8, null)]
    [TestCase("broken*5", null, 0.8, "Token fetch failed after 5 retries: broken")]
    public void A_token_is_asked_for_five_times(string script, string? expected, double seconds, string? error)
    {
        var push = Place();
        messaging.Tokens = new(Expand(script));
        var (token, start) = ("nobody has answered", game.Runtime.Clock.RealTime);
        push.GetToken(answer => token = answer);
        game.RunUntil(() => token != "nobody has answered");
        Assert.That((token, push.Token, messaging.Tokens.Count), Is.EqualTo((expected, expected, 0)));
        Assert.That(game.Runtime.Clock.RealTime - start, Is.EqualTo(seconds).Within(0.1));
        Assert.That(errors, Is.EqualTo(error == null ? [] : new[] { error }));
        if (error != null)
            game.ExpectError($"[FCM] {error}");
    }

    [TestCase(false, true, false, NotificationPermissionStatus.Granted, true)]
    [TestCase(false, false, false, NotificationPermissionStatus.Denied, false, Description = "an old phone with notifications off")]
    [TestCase(true, false, false, NotificationPermissionStatus.NotDetermined, true)]
    [TestCase(true, false, true, NotificationPermissionStatus.Denied, false, Description = "he has said no before, and is not asked")]
    public void A_topic_needs_the_players_permission(bool canAsk, bool areEnabled, bool wantsReason, NotificationPermissionStatus expected, bool isSubscribed)
    {
        (phone.CanAsk, phone.AreEnabled, phone.WantsReason) = (canAsk, areEnabled, wantsReason);
        var push = Place();
        Assert.That(push.PermissionStatus, Is.EqualTo(expected));
        bool? answer = null;
        push.SubscribeToTopicWithPermission("news", done => answer = done);
        game.Step(0.1);
        Assert.That((answer, messaging.Topics.Contains("news")), Is.EqualTo(((bool?)isSubscribed, isSubscribed)));
    }

    [Test]
    public void Who_comes_back_from_the_settings_is_reported_once_and_to_the_last_who_asked()
    {
        var push = Place();
        var (first, last, changes) = (0, 0, 0);
        push.OnPermissionChanged += _ => changes++;
        push.OpenNotificationSettings(_ => first++);
        push.OpenNotificationSettings(_ => last++);
        game.Runtime.Application.SetFocus(false);
        Assert.That(last, Is.Zero);
        game.Runtime.Application.SetFocus(true);
        game.Runtime.Application.SetFocus(false);
        game.Runtime.Application.SetFocus(true);
        Assert.That((first, last, changes), Is.EqualTo((0, 1, 1)));
        phone.HasSettings = false;
        push.OpenNotificationSettings(_ => last++);
        Assert.That(last, Is.EqualTo(2), "nobody waits for a player who has not left");
    }

    [Test]
    public void A_machine_without_messages_makes_believe_and_a_second_helper_goes_away()
    {
        messaging.IsThere = false;
        var push = Place();
        Assert.That(push.IsInitialized);
        Assert.That(push.Token, Does.Match("^EDITOR_FCM_TOKEN_[0-9a-f]{8}$"));
        bool? isDone = null;
        push.SubscribeToDefaultTopic(done => isDone = done);
        Assert.That(isDone, Is.False, "there is no default topic");
        push.SetDefaultTopics("all", "ios");
        push.SubscribeToDefaultTopic(done => isDone = done);
        Assert.That((isDone, messaging.Topics.Count), Is.EqualTo(((bool?)true, 0)));
        var second = Place();
        Assert.That((second.Exists(), FirebaseCloudMessagingHelper.Instance), Is.EqualTo((false, push)));
    }

    private static IEnumerable<string> Expand(string script) =>
        script.Split(' ').SelectMany(word => Enumerable.Repeat(word.Split('*')[0], int.Parse(word.Split('*').ElementAtOrDefault(1) ?? "1")));

    private FirebaseCloudMessagingHelper Place(bool initializes = true)
    {
        var push = game.Place(new FirebaseCloudMessagingHelper(messaging, phone) { _initializeOnAwake = initializes });
        push.OnError += errors.Add;
        game.Step(0.1);
        return push;
    }

    private sealed class Messaging : IPushMessaging
    {
        public event Action<string>? TokenReceived
        {
            add { }
            remove { }
        }

        public event Action<PushMessage>? MessageReceived
        {
            add { }
            remove { }
        }

        public Queue<string> Dependencies { get; set; } = [];

        public Queue<string> Tokens { get; set; } = [];

        public HashSet<string> Topics { get; set; } = [];

        public bool IsThere { get; set; }

        public async Task<DependencyStatus> CheckDependencies()
        {
            await Wait.NextFrame();
            return Dependencies.TryDequeue(out var word) ? word switch
            {
                "busy" => throw new InvalidOperationException(),
                "broken" => throw new IOException(word),
                _ => Enum.Parse<DependencyStatus>(word),
            } : DependencyStatus.Available;
        }

        public Task<string> GetToken() => Tokens.Dequeue() switch { "broken" => throw new IOException("broken"), "-" => Task.FromResult(""), var token => Task.FromResult(token) };

        public Task Subscribe(string topic) => Task.FromResult(Topics.Add(topic));

        public Task Unsubscribe(string topic) => Task.FromResult(Topics.Remove(topic));
    }

    private sealed class Phone : INotificationSystem
    {
        public bool CanAsk { get; set; }

        public bool AreEnabled { get; set; }

        public bool WantsReason { get; set; }

        public Task<bool> Ask() => Task.FromResult(AreEnabled = true);

        public bool HasSettings { get; set; } = true;

        public bool OpenSettings() => HasSettings;
    }
}
