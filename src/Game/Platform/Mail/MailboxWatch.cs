namespace Game.Platform.Mail;

/// <summary>What lasts from one look into the mailbox to the next.</summary>
public sealed class MailboxWatch
{
    /// <summary>There may be more or fewer open letters.</summary>
    public event Action? CountChanged;

    /// <summary>Whose letters to everybody have been fetched.</summary>
    public string SyncedUserId { get; set; } = "";

    /// <summary>The letters could not be read when somebody last looked: that there are none does not say much then.</summary>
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
