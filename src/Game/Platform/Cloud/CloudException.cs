namespace Game.Platform.Cloud;

/// <summary>The cloud refused or could not be reached. The message begins with the code, which callers look for.</summary>
public sealed class CloudException(string code, string message) : Exception($"{code}: {message}")
{
    public const string PermissionDenied = "PERMISSION_DENIED";
    public const string NotFound = "NOT_FOUND";
    public const string Unavailable = "UNAVAILABLE";
}
