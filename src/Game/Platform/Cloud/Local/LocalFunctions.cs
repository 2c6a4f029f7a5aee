namespace Game.Platform.Cloud.Local;

/// <summary>
/// Stands in for the server functions of the mailbox. A letter is handed out with a token, and counts as claimed once the game confirms that token.
/// </summary>
public sealed class LocalFunctions(LocalCloud cloud, CloudConnection connection, Func<string?> userId) : ICloudFunctions
{
    private const string Unclaimed = "unclaimed";
    private const string Claiming = "claiming";
    private const string Claimed = "claimed";

    public async Task<IReadOnlyDictionary<string, object?>?> Call(string name, IReadOnlyDictionary<string, object?> arguments)
    {
        await connection.ReachOrFail();
        var user = userId() ?? throw new CloudException(CloudException.PermissionDenied, "nobody is signed in");
        var mailId = arguments.GetValueOrDefault("mailId") as string ?? "";
        if (mailId.Length == 0 || mailId.Contains('/'))
            throw new CloudException(CloudException.NotFound, $"There is no mail '{mailId}'");
        var path = $"users/{user}/mail/{mailId}";
        return cloud.Change<IReadOnlyDictionary<string, object?>>(() => name switch
        {
            "claimMail" => Claim(path),
            "confirmMail" => Confirm(path, arguments),
            "claimGlobalMail" => CopyGlobal(path, mailId),
            _ => throw new CloudException(CloudException.NotFound, $"There is no function {name}"),
        });
    }

    private Dictionary<string, object?> Claim(string path)
    {
        var mail = ReadMail(path);
        var token = mail.GetValueOrDefault("claimToken") as string ?? Guid.NewGuid().ToString("N");
        var isClaimed = mail.GetValueOrDefault("state") as string == Claimed;
        if (!isClaimed)
        {
            if (mail.GetValueOrDefault("state") as string != Claiming && IsExpired(mail))
                throw new CloudException(CloudException.NotFound, "The mail has expired");
            cloud.Merge(path, new Dictionary<string, object?> { ["state"] = Claiming, ["claimToken"] = token });
        }
        return new()
        {
            ["claimToken"] = token,
            ["completed"] = isClaimed,
            ["items"] = mail.GetValueOrDefault("items"),
            ["payment"] = mail.GetValueOrDefault("payment"),
        };
    }

    private Dictionary<string, object?> Confirm(string path, IReadOnlyDictionary<string, object?> arguments)
    {
        if (arguments.GetValueOrDefault("claimToken") is not string token || ReadMail(path).GetValueOrDefault("claimToken") as string != token)
            throw new CloudException(CloudException.PermissionDenied, "The mail was claimed with another token");
        cloud.Merge(path, new Dictionary<string, object?> { ["state"] = Claimed, ["savedNum"] = arguments.GetValueOrDefault("savedNum") });
        return [];
    }

    private Dictionary<string, object?> CopyGlobal(string path, string mailId)
    {
        var mail = ReadMail($"globalMail/{mailId}");
        var isNew = cloud.Read(path) is null && !IsExpired(mail);
        if (isNew)
            cloud.Merge(path, new Dictionary<string, object?>(mail) { ["state"] = Unclaimed });
        return new() { ["created"] = isNew };
    }

    private Dictionary<string, object?> ReadMail(string path) =>
        cloud.Read(path) ?? throw new CloudException(CloudException.NotFound, $"There is no document {path}");

    private bool IsExpired(Dictionary<string, object?> mail) => mail.GetValueOrDefault("expireAt") is DateTime end && end <= cloud.Now;
}
