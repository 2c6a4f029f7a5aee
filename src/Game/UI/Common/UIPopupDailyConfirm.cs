using System.Globalization;
using Engine.UI;

namespace Game.UI.Common;

/// <summary>Asks before something that the player may do often. He can have it stop asking until midnight.</summary>
public abstract class UIPopupDailyConfirm : UIPopup
{
    public required Button btnConfirm;
    public required Toggle toggleConfirm;

    public Action? onConfirm;   // set by whoever asks, before it opens

    /// <summary>The stored setting that holds until when it does not ask.</summary>
    protected abstract string SkipKey { get; }

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    protected override void Init()
    {
        base.Init();
        btnConfirm.Clicked += Confirm;
        toggleConfirm.Changed += isOn => SkipUntil(isOn ? GetFramework().GetNow().Date.AddDays(1).Ticks : 0);
    }

    protected override void OnOpen()
    {
        if (long.TryParse(Stored.GetText(SkipKey), NumberStyles.None, CultureInfo.InvariantCulture, out var end) && GetFramework().GetNow().Ticks < end)
        {
            Confirm();
            return;
        }
        base.OnOpen();
        toggleConfirm.SetSilently(false);
        SkipUntil(0);
    }

    private void SkipUntil(long ticks)
    {
        Stored.SetText(SkipKey, ticks.ToString(CultureInfo.InvariantCulture));
        Stored.SaveInBackground();
    }

    private void Confirm()
    {
        Close();
        onConfirm?.Invoke();
    }
}
