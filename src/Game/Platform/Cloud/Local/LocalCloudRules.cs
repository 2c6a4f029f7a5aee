namespace Game.Platform.Cloud.Local;

internal static class LocalCloudRules
{
    public static void CheckRead(string? userId, string path)
    {
        if (userId is null || !(IsOwn(userId, path) || path == LocalPost.Collection || path.StartsWith(LocalPost.Collection + "/", StringComparison.Ordinal)))
            throw Denied(path, "it belongs to another account");
    }

    /// <summary>
    /// Checks a write. A save is accepted only from the device that holds the session, and only over an older save. So an upload that was
    /// delayed or has waited for a connection cannot replace newer progress.
    /// </summary>
    public static void CheckWrite(string? userId, string path, IReadOnlyDictionary<string, object?>? old, IReadOnlyDictionary<string, object?> changes)
    {
        if (userId is null || !IsOwn(userId, path) || path.Contains("/mail/", StringComparison.Ordinal))
            throw Denied(path, "it may only be read");
        if (old is null || !path.EndsWith("/save/current", StringComparison.Ordinal) || !changes.ContainsKey("payload"))
            return;
        if (old.GetValueOrDefault("sessionId") is string { Length: > 0 } holder && holder != changes.GetValueOrDefault("sessionId") as string)
            throw Denied(path, "another device holds the session");
        if (old.GetValueOrDefault("num") is long stored and < long.MaxValue && changes.GetValueOrDefault("num") is long number && number < stored)
            throw Denied(path, $"save {stored} is newer than {number}");
    }

    private static bool IsOwn(string userId, string path) =>
        path == $"users/{userId}" || path.StartsWith($"users/{userId}/", StringComparison.Ordinal);

    private static CloudException Denied(string path, string reason) => new(CloudException.PermissionDenied, $"{path}: {reason}");
}
