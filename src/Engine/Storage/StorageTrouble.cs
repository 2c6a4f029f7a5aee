namespace Engine.Storage;

/// <summary>Why the player's progress cannot be written to disk.</summary>
public enum StorageTrouble
{
    None,
    Full,

    /// <summary>The folder is read-only, or another program has locked the file.</summary>
    Denied,
}
