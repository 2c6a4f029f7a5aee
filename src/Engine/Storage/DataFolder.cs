using System.Text;

namespace Engine.Storage;

/// <summary>
/// The folders for files of this player and this device. Each profile counts as a device of its own, with its own settings and device id.
/// Files that all devices of a machine share, such as accounts, are beside the profiles.
/// </summary>
public sealed class DataFolder
{
    public const string DefaultProfile = "main";

    public DataFolder(string root, string profile = DefaultProfile, string? account = null)
    {
        Shared = root;
        Profile = Checked(profile, "profile");
        Account = account is null ? null : Checked(account, "account");
        Own = Path.Combine(root, "profiles", Profile);
        Cache = Path.Combine(Own, "cache");
        DeviceId = FindDeviceId(Path.Combine(Own, "device-id"));
        KeepOthersOut();
    }

    public string Profile { get; }

    /// <summary>The account to sign in to; null for the one that all profiles share.</summary>
    public string? Account { get; }

    /// <summary>The folder that every running game on this machine reads and writes.</summary>
    public string Shared { get; }

    /// <summary>The folder of this profile alone.</summary>
    public string Own { get; }

    /// <summary>The folder for files that may be deleted at any time.</summary>
    public string Cache { get; }

    public string DeviceId { get; }

    /// <summary>
    /// The data folder of this application for the current user of the computer. The command line may choose another profile and account by
    /// "--profile NAME" and "--account NAME".
    /// </summary>
    public static DataFolder FromArguments(string application, IReadOnlyList<string> arguments)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return new DataFolder(Path.Combine(home, application), Option(arguments, "--profile") ?? DefaultProfile, Option(arguments, "--account"));
    }

    private static string? Option(IReadOnlyList<string> arguments, string name)
    {
        for (var i = 0; i < arguments.Count; i++)
        {
            if (arguments[i] != name)
                continue;
            return i + 1 < arguments.Count ? arguments[i + 1] : throw new ArgumentException($"{name} needs a name");
        }
        return null;
    }

    // The name becomes a folder and must not lead out of the data folder.
    private static string Checked(string name, string what) => name.Length is > 0 and <= 40 && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_')
        ? name
        : throw new ArgumentException($"The {what} name '{name}' may hold only letters, digits, '-' and '_', at most 40");

    // The folder holds the player's letters and purchases. Windows keeps other users out by itself.
    private void KeepOthersOut()
    {
        if (OperatingSystem.IsWindows() || !Directory.Exists(Shared))
            return;
        try
        {
            File.SetUnixFileMode(Shared, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Others may be able to read the player's files: {error.Message}");
        }
    }

    // If the id cannot be stored, this device counts as a new one at each start.
    private string FindDeviceId(string file)
    {
        var id = Guid.NewGuid().ToString("N");
        try
        {
            Directory.CreateDirectory(Cache);
            if (File.Exists(file) && Guid.TryParse(HeldFile.Open(() => File.ReadAllText(file)), out var known))
                return known.ToString("N");
            WholeFile.Write(file, stream => stream.Write(Encoding.ASCII.GetBytes(id)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The device id cannot be kept: {error.Message}");
        }
        return id;
    }
}
