using Sdk.Remote;

namespace Sdk.Push;

/// <summary>Sends messages to this installation, and knows it by a token.</summary>
public interface IPushMessaging
{
    /// <summary>Told each new token, on any thread.</summary>
    event Action<string>? TokenReceived;

    /// <summary>Told each message, on any thread.</summary>
    event Action<PushMessage>? MessageReceived;

    /// <summary>False on a machine that no messages reach.</summary>
    bool IsThere { get; }

    Task<DependencyStatus> CheckDependencies();

    /// <summary>The one that counts now; empty when there is none.</summary>
    Task<string> GetToken();

    /// <summary>From now on messages to that topic arrive too.</summary>
    Task Subscribe(string topic);

    Task Unsubscribe(string topic);
}

/// <param name="Id">Names this message.</param>
/// <param name="Notification">What the player would read; null for a message to the program alone.</param>
/// <param name="Data">What the program is told.</param>
public sealed record PushMessage(string Id, PushNotification? Notification, IReadOnlyDictionary<string, string>? Data);

public sealed record PushNotification(string? Title, string? Body);

/// <summary>Nobody sends messages to a desktop.</summary>
internal sealed class NoPushMessaging : IPushMessaging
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

    public bool IsThere => false;

    public Task<DependencyStatus> CheckDependencies() => Task.FromResult(DependencyStatus.UnavailableOther);

    public Task<string> GetToken() => Task.FromResult("");

    public Task Subscribe(string topic) => Task.CompletedTask;

    public Task Unsubscribe(string topic) => Task.CompletedTask;
}
