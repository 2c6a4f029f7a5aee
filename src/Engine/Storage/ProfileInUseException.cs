namespace Engine.Storage;

/// <summary>Another running game uses this profile. Two games would overwrite each other's progress.</summary>
public sealed class ProfileInUseException(string folder, Exception inner)
    : Exception($"Another game is running with the profile in {folder}. Start with --profile NAME to play beside it.", inner);
