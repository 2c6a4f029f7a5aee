namespace Sdk.Analytics;

/// <summary>Sends messages to this installation, and knows it by a token.</summary>
public interface IPushMessaging
{
    /// <summary>Told each new token, on any thread.</summary>
    event Action<string>? TokenReceived;

    /// <summary>The one that counts now; empty when there is none.</summary>
    Task<string> GetToken();
}

/// <summary>Nobody sends messages to a desktop.</summary>
internal sealed class NoPushMessaging : IPushMessaging
{
    public event Action<string>? TokenReceived
    {
        add { }
        remove { }
    }

    public Task<string> GetToken() => Task.FromResult("");
}
