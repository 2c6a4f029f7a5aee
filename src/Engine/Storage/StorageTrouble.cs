namespace Engine.Storage;

/// <summary>Why a disk does not take what the player has done.</summary>
public enum StorageTrouble
{
    None,
    Full,

    /// <summary>The folder may not be written, or somebody else holds the file.</summary>
    Denied,
}
