using Engine.UI;

namespace Game.UI.Common;

/// <summary>A question that the player may get often, and can switch off until midnight.</summary>
public abstract class UIPopupDailyConfirm : UIPopup
{
    public required Button btnConfirm;
    public required Toggle toggleConfirm;

    private Action? onConfirm;

    /// <summary>The name of the stored setting that tells until when the question is switched off.</summary>
    protected abstract string SkipKey { get; }

    private DailySkip Skip => new(SkipKey);

    /// <summary>Asks the player and then runs the action. If the question is switched off, runs the action at once.</summary>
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
