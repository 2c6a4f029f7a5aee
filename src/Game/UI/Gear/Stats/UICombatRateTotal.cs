/*
 * Shows one number of the combat rate and keeps it current. It listens for changes from Init until
 * Release: if it is visible, a tween counts to the new number, otherwise the number is written at
 * once. Both ways end in Write, which remembers what is on the screen.
 */
using System.Globalization;
using Engine.Tweens;
using Engine.UI;
using Game.Stats;

namespace Game.UI.Gear.Stats;

public enum CombatRateCategory
{
    Total = 0,
    Hero = 1,
    Training = 2,
    Equipment = 3,
    Etc = 4,
}

/// <summary>The player's combat rate (strength): the total, or the part that comes from one category. When it changes, the number counts up or down.</summary>
public sealed class UICombatRateTotal : UIObject
{
    private const float CountSec = 0.7f;

    public CombatRateCategory category;
    public required Button button;
    public required Text txtCombatRate;

    private Tween counting;
    /// <summary>
    /// The number on the screen. It starts at -1, so that a first rate of 0 still counts as a
    /// change and is written.
    /// </summary>
    private int written = -1;

    protected override void Init()
    {
        button.Clicked += () => this.GetUIManager().FindPopup<UIPopupCombatRate>()?.Open();
        CombatRate.OnChangeHandler += OnCombatRateChanged;
    }

    // Shows the right number again, as the loading view may have stopped the counting halfway.
    protected override void OnEnabled()
    {
        base.OnEnabled();
        SetUp();
    }

    protected override void Release()
    {
        // Without this the event would keep the object alive and go on calling it after its
        // release.
        CombatRate.OnChangeHandler -= OnCombatRateChanged;
        counting.Kill();
        base.Release();
    }

    public void SetUp()
    {
        // A count that is still running would overwrite the number written below.
        counting.Kill();
        Write(Rate);
    }

    private int Rate => this.GetCombatRate() is not { } rate ? 0 : category switch
    {
        CombatRateCategory.Total => rate.CurrentCombatRate,
        CombatRateCategory.Training => rate.WeaponCombat,
        CombatRateCategory.Equipment => rate.EquipmentCombat,
        CombatRateCategory.Etc => rate.VipCombat,
        _ => 0,
    };

    private void Write(int rate)
    {
        // Many steps of a count give the same whole number, such as 100.2 and 100.9, and need no
        // new text.
        if (rate == written)
            return;
        written = rate;
        txtCombatRate.Content = rate.ToString(CultureInfo.InvariantCulture);
    }

    private void OnCombatRateChanged(int before, int now)
    {
        if (!Entity.ActiveInHierarchy)
        {
            SetUp();
            return;
        }
        counting.Kill();
        // The count starts from the number on the screen: if a count from 100 to 200 is
        // interrupted at 150, the next one goes on from 150. The target is Rate and not the
        // argument now, because each object shows its own category.
        counting = Tween.Value(() => written, value => Write((int)value), Rate, CountSec).Unscaled().Ease(Ease.OutCubic);
        Tween.PunchScale(txtCombatRate.Transform, new(0.25f, 0.25f, 0), CountSec, vibrations: 2).Unscaled();
    }
}
