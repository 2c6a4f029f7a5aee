using System.Globalization;
using Engine.UI;

namespace Game.UI.Store;

/// <summary>Asks before an advertisement with a reward. The player can have it stop asking until midnight.</summary>
public sealed class UIPopupAdConfirm : UIPopup
{
    private const string SkipKey = "ConfirmAd";

    public required Button btnConfirm;
    public required Toggle toggleConfirm;

    public Action? onConfirm;   // set by whoever asks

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

    private static void SkipUntil(long ticks)
    {
        Stored.SetText(SkipKey, ticks.ToString(CultureInfo.InvariantCulture));
        Stored.SaveInBackground();
    }

    private void Confirm()
    {
        onConfirm?.Invoke();
        Close();
    }
}
