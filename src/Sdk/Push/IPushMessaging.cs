using Sdk.Remote;

namespace Sdk.Push;

/// <summary>A service that sends messages to this installation, which it identifies by a token.</summary>
public interface IPushMessaging
{
    /// <summary>Raised with each new token, on any thread.</summary>
    event Action<string>? TokenReceived;

    /// <summary>Raised with each message, on any thread.</summary>
    event Action<PushMessage>? MessageReceived;

    /// <summary>False on a machine that cannot receive messages.</summary>
    bool IsThere { get; }

    Task<DependencyStatus> CheckDependencies();

    /// <summary>The current token; empty when there is none.</summary>
    Task<string> GetToken();

    Task Subscribe(string topic);

    Task Unsubscribe(string topic);
}

/// <param name="Id">the id of the message</param>
/// <param name="Notification">the text for the player; null for a message that is not shown</param>
/// <param name="Data">data for the program</param>
public sealed record PushMessage(string Id, PushNotification? Notification, IReadOnlyDictionary<string, string>? Data);

public sealed record PushNotification(string? Title, string? Body);

/// <summary>Stands in for a messaging service on desktops, which have none.</summary>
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
