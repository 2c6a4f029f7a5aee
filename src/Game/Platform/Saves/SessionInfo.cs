namespace Game.Platform.Saves;

public readonly record struct SessionInfo(SessionState State, string? OwnerDeviceId, DateTime? OwnerSessionAt, string? OwnerPlatform);

public enum SessionState
{
    NoSave = 0,

    /// <summary>This device holds the session, or no device does.</summary>
    Mine = 1,

    /// <summary>Another device holds the session, but did not answer whether it is still playing.</summary>
    StaleOther = 2,

    /// <summary>Another device is playing, or could not be asked whether it is.</summary>
    ActiveOther = 3,

    /// <summary>No account is signed in, or the save could not be read.</summary>
    Unknown = 4,
}
