namespace Game.Platform.Cloud;

/// <summary>Calls functions that run on the server, such as those of the mailbox.</summary>
public interface ICloudFunctions
{
    Task<IReadOnlyDictionary<string, object?>?> Call(string name, IReadOnlyDictionary<string, object?> arguments);
}
