using Game.Platform.Cloud;
using Game.Platform.Games;

namespace Game.Platform.Accounts;

/// <summary>The player's progress, as the support team sees it.</summary>
public readonly record struct UserSummary(int SelectHeroId, int CombatRate, int TopDungeon, int Version);

/// <summary>Keeps a document about each account for the support team. The game itself never reads it.</summary>
public static class UserProfileService
{
    /// <summary>Writes the document about the account; false when that fails. Without a summary the document keeps the earlier one.</summary>
    public static async Task<bool> TouchAsync(UserSummary? summary)
    {
        if (CloudServices.Current.Account.UsableId is not { } userId)
            return false;
        var fields = new Dictionary<string, object?> { ["profile"] = MakeProfile() };
        if (summary is { } known)
            fields["summary"] = MakeSummary(known);
        try
        {
            await CloudServices.Current.Documents.SetMerged($"users/{userId}", fields);
            return true;
        }
        catch (CloudException error)
        {
            Log.Warning($"[Account] The profile was not written: {error.Message}");
            return false;
        }
    }

    private static Dictionary<string, object?> MakeProfile()
    {
        var profile = new Dictionary<string, object?>
        {
            ["lastLoginAt"] = CloudValue.ServerTime,
            ["lastDeviceId"] = CloudServices.Current.DeviceId,
            ["timeZone"] = TimeZoneInfo.Local.Id,
            ["appVersion"] = Runtime.Current.Application.Version,
            ["isAnonymous"] = AuthService.IsAnonymous,
            ["linkedProviders"] = AuthService.GetLinkedProviderIds(),
        };
        if (FindPlatformIds() is { Count: > 0 } ids)
            profile["platformIds"] = ids;
        return profile;
    }

    private static Dictionary<string, object?> FindPlatformIds()
    {
        var ids = new Dictionary<string, object?>();
        if (PlatformServices.GetPlayerId() is { Length: > 0 } player)
            ids["playGames"] = player;
        foreach (var identity in AuthService.GetSignedInUser()?.Providers ?? [])
        {
            if (identity is { ProviderId: AuthService.Google, UserId.Length: > 0 })
                ids["google"] = identity.UserId;
            else if (identity is { ProviderId: AuthService.Apple, UserId.Length: > 0 })
                ids["apple"] = identity.UserId;
        }
        return ids;
    }

    private static Dictionary<string, object?> MakeSummary(UserSummary summary) => new()
    {
        ["selectHeroId"] = (long)summary.SelectHeroId,
        ["combatRate"] = (long)summary.CombatRate,
        ["topDungeon"] = (long)summary.TopDungeon,
        ["version"] = (long)summary.Version,
        ["updatedAt"] = CloudValue.ServerTime,
    };
}
