using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Game.Platform.Accounts;

/// <summary>What the platform's native code is asked to do with the player's Apple identity.</summary>
public enum AppleAuthMode
{
    Link = 0,

    /// <summary>Switches to the account that has this Apple identity.</summary>
    SignIn = 1,
}

public enum AppleAuthStatus
{
    Ok = 0,
    Canceled = 1,

    /// <summary>The Apple identity belongs to another account of the game.</summary>
    Conflict = 2,

    AlreadyLinked = 3,
    Failed = 4,
}

/// <summary>
/// Lets native code of the platform sign the player in with Apple. That code answers by calling <see cref="OnAppleAuthResult"/> on the scene object with the
/// name of this class. On platforms without such code, Apple is handled like any other provider.
/// </summary>
public sealed class AppleSignInBridge : Component
{
    private const string Alphabet = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz-._";
    private const int NonceLength = 32;
    private const int ShownLetters = 8;

    private static TaskCompletionSource<Result>? pending;

    /// <summary>The native code that starts the sign-in; null on platforms without it. The text is the hash of a random word that is used only once.</summary>
    public static Action<AppleAuthMode, string>? Native { get; set; }

    public static bool IsSupported() => Native != null;

    public static void EnsureInstance()
    {
        if (Runtime.Current.Scenes.Find<AppleSignInBridge>() == null)
            Runtime.Current.Scenes.Persistent.Add(new Entity(nameof(AppleSignInBridge))).Add(new AppleSignInBridge());
    }

    public static async Task<Result> AuthenticateAsync(AppleAuthMode mode, int timeoutMs)
    {
        if (Native is not { } native)
            return Result.Fail("unavailable");
        EnsureInstance();
        var request = pending = new TaskCompletionSource<Result>();
        try
        {
            native(mode, Sha256Hex(CreateNonce(NonceLength)));
            return await Wait.AtMost(timeoutMs / 1000.0, request.Task);
        }
        catch (TimeoutException)
        {
            return Result.Fail("timeout");
        }
        catch (Exception error)
        {
            return Result.Fail(error.Message);
        }
        finally
        {
            pending = null;
        }
    }

    public static string CreateNonce(int length) => string.Concat(RandomNumberGenerator.GetBytes(length).Select(value => Alphabet[value % Alphabet.Length]));

    public static string Sha256Hex(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Shortens an id for the log, which must not tell it in full.</summary>
    public static string ShortId(string? id) =>
        string.IsNullOrEmpty(id) ? "없음" : id.Length <= ShownLetters ? id : id[..ShownLetters] + "…";

    /// <summary>Called by the native code, with four lines: a status word, a code, the player's id and an error.</summary>
    public void OnAppleAuthResult(string? payload)
    {
        var lines = (payload ?? "").Split('\n');
        var (word, userId, error) = (lines[0], lines.ElementAtOrDefault(2) ?? "", lines.ElementAtOrDefault(3) ?? "");
        var code = int.TryParse(lines.ElementAtOrDefault(1), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;
        pending?.TrySetResult(word switch
        {
            "ok" => new Result(AppleAuthStatus.Ok, userId, 0, null),
            "canceled" => new Result(AppleAuthStatus.Canceled, null, 0, null),
            "conflict" => new Result(AppleAuthStatus.Conflict, null, code, error),
            "already" => new Result(AppleAuthStatus.AlreadyLinked, null, code, error),
            _ => new Result(AppleAuthStatus.Failed, null, code, error),
        });
    }

    /// <param name="Status">how the sign-in ended</param>
    /// <param name="Uid">the player's id after success</param>
    /// <param name="Code">the number of the native error</param>
    /// <param name="Error">the text of the native error</param>
    public readonly record struct Result(AppleAuthStatus Status, string? Uid, int Code, string? Error)
    {
        public bool IsOk => Status == AppleAuthStatus.Ok;

        public static Result Fail(string error) => new(AppleAuthStatus.Failed, null, 0, error);
    }
}
