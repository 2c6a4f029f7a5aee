namespace Sdk.Push;

/// <summary>What the player's system lets programs tell him.</summary>
public interface INotificationSystem
{
    /// <summary>False where notifications are on until the player switches them off, and nobody can ask him.</summary>
    bool CanAsk { get; }

    bool AreEnabled { get; }

    /// <summary>Whether the player has said no before, so that the system wants to hear a reason.</summary>
    bool WantsReason { get; }

    /// <summary>True when the player allows notifications.</summary>
    Task<bool> Ask();

    /// <summary>Leads the player out of the game to the page where he can change his mind. False when there is none.</summary>
    bool OpenSettings();
}
