using Engine.UI;

namespace Game.UI.Common;

/// <summary>Asks before something that the player may do often. He can have it stop asking until midnight.</summary>
public abstract class UIPopupDailyConfirm : UIPopup
{
    public required Button btnConfirm;
    public required Toggle toggleConfirm;

    private Action? onConfirm;

    /// <summary>The stored setting that holds until when it does not ask.</summary>
    protected abstract string SkipKey { get; }

    private DailySkip Skip => new(SkipKey);

    /// <summary>Does it once the player agrees, which may be at once.</summary>
    public void Ask(Action whenConfirmed)
    {
        onConfirm = whenConfirmed;
        Open();
    }

    protected override void Init()
    {
        base.Init();
        btnConfirm.Clicked += Confirm;
        toggleConfirm.Changed += isOn => Skip.Set(isOn);
    }

    protected override void OnOpen()
    {
        if (Skip.IsOn)
        {
            Confirm();
            return;
        }
        base.OnOpen();
        toggleConfirm.SetSilently(false);
        Skip.Set(false);
    }

    private void Confirm()
    {
        Close();
        onConfirm?.Invoke();
    }
}
