using System.Globalization;
using Sdk.Remote;

namespace Game.Services.Remote;

/// <summary>Tells whether this version of the game may still be played.</summary>
public sealed class RemoteConfigGameAnalytics : SceneObject
{
    /// <param name="done">Called at once, with false if the game is too old. Without a remote setting no version is too old.</param>
    public void CheckMinVersion(Action<bool> done) =>
        done(Read("MIN_VERSION") is not { Length: > 0 } least || Parse(Runtime.Current.Application.Version).CompareTo(Parse(least)) >= 0);

    /// <summary>The page where players get a newer version; empty if the makers have named none.</summary>
    public static string FindUpdatePage() => Read("UPDATE_URL") ?? "";

    public bool IsReviewBuild() => Read("REVIEW_BUILD") == "TRUE";

    private static string? Read(string key) =>
        FirebaseRemoteConfigHelper.Instance is { IsInitialized: true } helper ? helper.GetString(key, "") : null;

    // Only the first two numbers of a version count. Missing or unreadable numbers are 0.
    private static (int Major, int Minor) Parse(string version)
    {
        var parts = version.Split('.');
        int Part(int index) => int.TryParse(parts.ElementAtOrDefault(index), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
        return (Part(0), Part(1));
    }
}
