using System.Globalization;

namespace Game.UI.Common;

/// <summary>Remembers that the player does not want to be asked again today. This ends at midnight.</summary>
/// <param name="key">the stored setting that holds when the wish ends</param>
internal readonly struct DailySkip(string key)
{
    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    private static DateTime Now => Framework.GetInstance().GetNow();

    private static long Midnight => Now.Date.AddDays(1).Ticks;

    /// <summary>
    /// Whether the question is switched off now. A stored end after the next midnight does not count: it was stored while the computer's clock was wrong.
    /// </summary>
    public bool IsOn => long.TryParse(Stored.GetText(key), NumberStyles.None, CultureInfo.InvariantCulture, out var end) && Now.Ticks < end && end <= Midnight;

    public void Set(bool isOn) => Stored.SetText(key, (isOn ? Midnight : 0).ToString(CultureInfo.InvariantCulture));
}
