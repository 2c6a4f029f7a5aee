namespace Game.Platform.Cloud;

/// <summary>Thrown when the cloud has refused something or could not be reached. Callers tell the reasons apart by <see cref="Code"/>.</summary>
public sealed class CloudException(string code, string message) : Exception($"{code}: {message}")
{
    public const string PermissionDenied = "PERMISSION_DENIED";
    public const string NotFound = "NOT_FOUND";
    public const string Unavailable = "UNAVAILABLE";

    public string Code => code;
}
