namespace Game.Platform.Saves;

/// <summary>Who plays with the account.</summary>
public readonly record struct SessionInfo(SessionState State, string? OwnerDeviceId, DateTime? OwnerSessionAt, string? OwnerPlatform);

public enum SessionState
{
    /// <summary>There is no save yet.</summary>
    NoSave = 0,

    /// <summary>This device, or nobody.</summary>
    Mine = 1,

    /// <summary>Another device that did not answer.</summary>
    StaleOther = 2,

    /// <summary>Another device that answered or could not be asked.</summary>
    ActiveOther = 3,

    /// <summary>Nobody is signed in, or the save could not be read.</summary>
    Unknown = 4,
}
