namespace Sdk.Push;

public interface INotificationSystem
{
    /// <summary>False on systems where notifications are on until the player switches them off, and programs cannot ask.</summary>
    bool CanAsk { get; }

    bool AreEnabled { get; }

    /// <summary>Whether the player has refused before. Then the game should explain why it asks again.</summary>
    bool WantsReason { get; }

    /// <summary>Asks the player; true when he allows notifications.</summary>
    Task<bool> Ask();

    /// <summary>Opens the system's settings for notifications; false when there are none.</summary>
    bool OpenSettings();
}
