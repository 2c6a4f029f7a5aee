namespace Game.Platform.Cloud;

/// <summary>Functions that run on the server.</summary>
public interface ICloudFunctions
{
    Task<IReadOnlyDictionary<string, object?>?> Call(string name, IReadOnlyDictionary<string, object?> arguments);
}
