using Engine;
using Engine.Storage;
using Sdk.Push;
using Sdk.Remote;

namespace Testers.Push;

/// <summary>
/// Stands in for the service that sends messages to players. Each message is a file in the folder of the profile, which the program writes
/// when it is started with "--push".
/// </summary>
internal sealed class LocalMessaging(DataFolder data) : IPushMessaging
{
    private const string Extension = ".message";
    private const string TopicsKey = "LocalMessaging.Topics";
    private const double SecondsUntilReady = 0.2;
    private const double SecondsBetweenLooks = 0.5;

    private readonly string folder = FolderOf(data);
    private readonly string token = $"local-{data.DeviceId}";
    private bool isWatching;

    public event Action<string>? TokenReceived;

    public event Action<PushMessage>? MessageReceived;

    public bool IsThere => true;

    private static string[] Topics
    {
        get => Runtime.Current.Settings.GetText(TopicsKey).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        set => Runtime.Current.Settings.SetText(TopicsKey, string.Join('\n', value));
    }

    /// <summary>Leaves a message for the game of a profile, whether or not it runs.</summary>
    /// <param name="data">the folder of the profile</param>
    /// <param name="words">title=… body=… topic=…, all optional; any other name=value is data for the program</param>
    public static void Send(DataFolder data, IEnumerable<string> words)
    {
        Directory.CreateDirectory(FolderOf(data));
        var file = Path.Combine(FolderOf(data), $"{Guid.CreateVersion7():N}");   // named by the time, so that files are in order
        File.WriteAllLines(file, words.Select(word => word.ReplaceLineEndings(" ")));
        File.Move(file, file + Extension);
    }

    public async Task<DependencyStatus> CheckDependencies()
    {
        await Wait.RealSeconds(SecondsUntilReady);
        if (!isWatching)
            Watch().Forget();
        isWatching = true;
        return DependencyStatus.Available;
    }

    public Task<string> GetToken() => Task.FromResult(token);

    public Task Subscribe(string topic)
    {
        Topics = [.. Topics.Append(topic).Distinct()];
        return Task.CompletedTask;
    }

    public Task Unsubscribe(string topic)
    {
        Topics = [.. Topics.Where(one => one != topic)];
        return Task.CompletedTask;
    }

    private static string FolderOf(DataFolder data) => Path.Combine(data.Own, "push");

    private async Task Watch()
    {
        await Wait.RealSeconds(SecondsBetweenLooks);
        TokenReceived?.Invoke(token);
        for (; ; await Wait.RealSeconds(SecondsBetweenLooks))
        {
            if (MessageReceived == null || !Directory.Exists(folder))
                continue;   // messages stay in the folder until there is a listener
            foreach (var file in Directory.GetFiles(folder, "*" + Extension).Order(StringComparer.Ordinal))
            {
                var values = File.ReadLines(file).Select(line => line.Split('=', 2)).ToLookup(pair => pair[0], pair => pair[^1]);
                File.Delete(file);
                if (!values.Contains("topic") || Topics.Contains(values["topic"].Last()))
                    MessageReceived?.Invoke(Read(Path.GetFileNameWithoutExtension(file), values));
            }
        }
    }

    private static PushMessage Read(string id, ILookup<string, string> values)
    {
        var (title, body) = (values["title"].LastOrDefault(), values["body"].LastOrDefault());
        var data = values.Where(value => value.Key is not ("title" or "body" or "topic")).ToDictionary(value => value.Key, value => value.Last());
        return new PushMessage(id, title == null && body == null ? null : new PushNotification(title, body), data);
    }
}
