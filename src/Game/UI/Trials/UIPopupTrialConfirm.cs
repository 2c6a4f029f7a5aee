using System.Globalization;
using Engine.UI;

namespace Game.UI.Trials;

/// <summary>Asks before a trial costs energy. The player can have it stop asking until midnight.</summary>
public sealed class UIPopupTrialConfirm : UIPopup
{
    private const string SkipKey = "ConfirmTrial";

    public required Button btnConfirm;
    public required Toggle toggleConfirm;

    public Action? onConfirm;   // set by whoever asks, before it opens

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
        Close();
        onConfirm?.Invoke();
    }
}
