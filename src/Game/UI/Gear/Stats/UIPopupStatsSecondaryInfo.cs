/*
 * Works out the stats of the selected hero each time the popup opens and writes them as text.
 * Damage, fire rate, reload time and critical chance belong to a shot with the best fixed weapon
 * in the inventory; health, move speed, dash time and evade chance belong to the hero. Both groups
 * come from the same StatsPlayer.
 */
using System.Globalization;
using Engine.UI;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Gear.Stats;

/// <summary>The numbers with which the selected hero fights, and those of his next shot with the best gun that the player has.</summary>
[InLobby]
public sealed class UIPopupStatsSecondaryInfo : UIPopup
{
    public required UIIcon gun;
    public required Text txtGun;
    public required UIIcon hero;
    public required Text txtHero;
    public required Text txtDamageUp;
    public required Text txtMaxHealth;
    public required Text txtAttackSpeedUp;
    public required Text txtMoveSpeedUp;
    public required Text txtReloadCooldown;
    public required Text txtDashCooldown;
    public required Text txtCriticalChanceUp;
    public required Text txtEvadeChanceUp;

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
    }

    public void SetUp()
    {
        var data = DataBase.Current;
        var stats = new StatsPlayer();   // a copy for this popup, so that the stats of the hero in the scene do not change
        // This has to run before anything is read from stats, as both groups below depend on it.
        stats.Calculate(data.SelectedHero);
        var best = data.GetLobby().GetInventory().FindBestWeapon(WeaponCategory.Fixed);
        Show(gun, txtGun, best.GetId());
        var shot = stats.GetWeaponStats(best);
        txtDamageUp.Content = Whole(shot.Damage);
        txtAttackSpeedUp.Content = Whole(shot.RPM);
        txtReloadCooldown.Content = Seconds(shot.ReloadCooldown);
        txtCriticalChanceUp.Content = Percent(shot.CriticalChance);

        Show(hero, txtHero, data.SelectedHero);
        var strengths = stats.GetStatsHero();
        txtMaxHealth.Content = Whole(strengths.HealthMax);
        // Move speed is written as a bonus, unlike the lines around it, which show the resulting
        // value.
        txtMoveSpeedUp.Content = BonusText.Measure(StatsSecondaryType.MoveSpeed, stats.GetRateBonus(StatsSecondaryType.MoveSpeed));
        txtDashCooldown.Content = Seconds(strengths.DashCooldown);
        txtEvadeChanceUp.Content = Percent(strengths.EvadeChance);

        // Guns and heroes are both found in the item table by their id, so one function serves for
        // both.
        void Show(UIIcon icon, Text name, int id)
        {
            icon.SetUp(data.Tables.FindItem(id).Icon);
            name.SetLocalizedText(data.Tables.FindItem(id).Name);
        }
    }

    /// <summary>
    /// Rounds down, so 99.9 is shown as 99.
    /// </summary>
    private static string Whole(float value) => NumberFormat.FloorToInt(value).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Keeps one decimal place even for whole values, so that 2 seconds still get a zero after the
    /// decimal sign.
    /// </summary>
    private static string Seconds(float value) => value.ToString("0.0", NumberFormat.Culture) + NumberFormat.Units.Second;

    /// <summary>
    /// Three places of a fraction are tenths of a percent: 0.12345 is passed on as 0.123, which is
    /// 12.3 percent.
    /// </summary>
    private static string Percent(float chance) => NumberFormat.FormatPercent(MathF.Round(chance, 3));
}
