using System.Globalization;

namespace Game.UI.Common;

/// <summary>The player's wish not to be asked again today. It ends at midnight.</summary>
/// <param name="key">the stored setting that holds when the wish ends</param>
internal readonly struct DailySkip(string key)
{
    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    private static DateTime Now => Framework.GetInstance().GetNow();

    private static long Midnight => Now.Date.AddDays(1).Ticks;

    /// <summary>An end after the next midnight was stored while the clock was wrong, and does not count.</summary>
    public bool IsOn => long.TryParse(Stored.GetText(key), NumberStyles.None, CultureInfo.InvariantCulture, out var end) && Now.Ticks < end && end <= Midnight;

    public void Set(bool isOn) => Stored.SetText(key, (isOn ? Midnight : 0).ToString(CultureInfo.InvariantCulture));
}
