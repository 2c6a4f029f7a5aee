using System.Globalization;
using Game.Platform.Games;

namespace Game.Platform.Saves;

/// <summary>Decides where the save is kept outside this device, and how often it is uploaded.</summary>
public static class CloudSaveFactory
{
    private const string ModeKey = "CloudSaveMode.v2";

    public enum Mode
    {
        /// <summary>The save is kept in the platform's saved games.</summary>
        Platform = 0,

        /// <summary>The save is kept in the account's documents, with a copy in the platform's saved games.</summary>
        Dual = 1,

        /// <summary>The save is kept in the account's documents.</summary>
        Firestore = 2,
    }

    public static Mode CurrentMode { get; set; } = Mode.Firestore;

    /// <summary>Whether saves belong to an account of the game, not to the platform's player. Always true on a platform without players of its own.</summary>
    public static bool UsesAccount => CurrentMode != Mode.Platform || !PlatformServices.IsAvailable();

    public static int IntervalSec { get; set; } = 30;

    /// <summary>Chooses by its name where the save is kept, also for the next start; unknown names are ignored.</summary>
    public static void ApplyMode(string text)
    {
        if (Parse(text) is not { } mode)
            return;
        CurrentMode = mode;
        Runtime.Current.Settings.SetText(ModeKey, mode.ToString());
    }

    public static void LoadStoredMode() => CurrentMode = Parse(Runtime.Current.Settings.GetText(ModeKey)) ?? CurrentMode;

    /// <param name="getValue">returns the remote setting with that key, or an empty text</param>
    public static void ApplyRemoteConfig(Func<string, string> getValue)
    {
        ApplyMode(getValue("cloud_save_impl"));
        if (int.TryParse(getValue("cloud_save_interval_sec"), NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds) && seconds >= 1)
            IntervalSec = seconds;
    }

    public static ICloudSave Create(Func<string> primarySlot, Func<string> backupSlot, Func<string> legacySlot) =>
        UsesAccount
            ? new DualCloudSave(new FirestoreCloudSave(), new PlatformCloudSave(primarySlot, backupSlot, legacySlot), CurrentMode == Mode.Dual)
            : new PlatformCloudSave(primarySlot, backupSlot);

    // Reads the name of a mode. Numbers are not accepted, as they could stand for a mode that does not exist.
    private static Mode? Parse(string text)
    {
        foreach (var mode in Enum.GetValues<Mode>())
        {
            if (mode.ToString().Equals(text, StringComparison.OrdinalIgnoreCase))
                return mode;
        }
        return null;
    }
}
