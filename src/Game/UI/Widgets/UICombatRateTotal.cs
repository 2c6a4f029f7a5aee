/*
 * Writes the combat rate picked by the category into a text, once at initialisation and again
 * whenever the change event fires.
 */
using System.Globalization;
using Engine.UI;
using Game.Play.Stats;

namespace Game.UI.Widgets;

public enum CombatRateCategory
{
    Total = 0,
    Hero = 1,
    Training = 2,
    Equipment = 3,
    Etc = 4,
}

/// <summary>How strong the player is, in all or by one thing.</summary>
public sealed class UICombatRateTotal : UIObject
{
    public CombatRateCategory category;
    public required Button button;
    public required Text txtCombatRate;

    protected override void Init()
    {
        base.Init();
        CombatRate.OnChangeHandler += OnCombatRateChanged;
        SetUp();
    }

    protected override void Release()
    {
        // The event is static, so a handler left attached would keep this view reachable and still
        // call it after release.
        CombatRate.OnChangeHandler -= OnCombatRateChanged;
        base.Release();
    }

    public void SetUp()
    {
        // Without a combat rate the text stays as it was until the next call.
        if (this.GetCombatRate() is not { } rate)
            return;
        var shown = category switch
        {
            CombatRateCategory.Total => rate.CurrentCombatRate,
            CombatRateCategory.Training => rate.WeaponCombat,
            CombatRateCategory.Equipment => rate.EquipmentCombat,
            CombatRateCategory.Etc => rate.VipCombat,
            _ => 0,
        };
        txtCombatRate.Content = shown.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Ignores both numbers, because SetUp reads the figure for this category afresh.
    /// </summary>
    private void OnCombatRateChanged(int before, int now) => SetUp();
}
