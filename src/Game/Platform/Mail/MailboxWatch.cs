namespace Game.Platform.Mail;

/// <summary>What the game remembers between two looks into the mailbox.</summary>
public sealed class MailboxWatch
{
    /// <summary>Raised when the number of letters not yet claimed may have changed.</summary>
    public event Action? CountChanged;

    /// <summary>The account for which the letters to all players were last fetched.</summary>
    public string SyncedUserId { get; set; } = "";

    /// <summary>Whether the last attempt to read the letters failed, so that an empty list does not mean an empty mailbox.</summary>
    public bool IsOutOfReach { get; set; }

    public void RaiseCountChanged()
    {
        foreach (var listener in CountChanged?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action)listener)();
            }
            catch (Exception error)
            {
                Log.Error("A listener to the mailbox failed", error);
            }
        }
    }
}
