namespace Game.Platform.Accounts;

/// <summary>Thrown when the account service has refused something. Callers tell the reasons apart by <see cref="Code"/>.</summary>
public class AccountException(int code, string message) : Exception(message)
{
    public const int UserDisabled = 5;
    public const int AccountExistsWithDifferentCredentials = 6;
    public const int CredentialAlreadyInUse = 10;
    public const int UserNotFound = 14;
    public const int ProviderAlreadyLinked = 15;
    public const int InvalidUserToken = 17;
    public const int UserTokenExpired = 18;
    public const int NetworkRequestFailed = 19;
    public const int Cancelled = 58;

    public int Code => code;
}

/// <summary>The identity cannot be linked because it belongs to another account.</summary>
public sealed class AccountLinkException(string message) : AccountException(CredentialAlreadyInUse, message);
