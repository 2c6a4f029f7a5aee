using System.Globalization;
using Game.Platform.Games;

namespace Game.Platform.Saves;

/// <summary>Decides where the save is kept besides this device, and how often it is uploaded.</summary>
public static class CloudSaveFactory
{
    private const string ModeKey = "CloudSaveMode.v2";

    public enum Mode
    {
        /// <summary>The platform's saved games.</summary>
        Platform = 0,

        /// <summary>The document store, and a copy in the saved games.</summary>
        Dual = 1,

        /// <summary>The document store.</summary>
        Firestore = 2,
    }

    public static Mode CurrentMode { get; set; } = Mode.Firestore;

    /// <summary>Whether saves belong to an account of ours, or to the platform's player. Where there is none, they would belong to nobody.</summary>
    public static bool UsesAccount => CurrentMode != Mode.Platform || !PlatformServices.IsAvailable();

    public static int IntervalSec { get; set; } = 30;

    /// <summary>Takes the mode of that name and keeps it for the next start; anything else is ignored.</summary>
    public static void ApplyMode(string text)
    {
        if (Parse(text) is not { } mode)
            return;
        CurrentMode = mode;
        Runtime.Current.Settings.SetText(ModeKey, mode.ToString());
    }

    public static void LoadStoredMode() => CurrentMode = Parse(Runtime.Current.Settings.GetText(ModeKey)) ?? CurrentMode;

    /// <param name="getValue">Gives the remote value of a key, or an empty text.</param>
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

    // By name only: a number could choose a mode that does not exist.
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
