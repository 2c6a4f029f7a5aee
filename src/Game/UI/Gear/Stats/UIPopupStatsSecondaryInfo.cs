using System.Globalization;
using Engine.UI;
using Game.Stats;

namespace Game.UI.Gear.Stats;

/// <summary>The secondary stats of the selected hero, with everything that gear, stars and relics add.</summary>
[InLobby]
public sealed class UIPopupStatsSecondaryInfo : UIPopup
{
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
        var stats = new StatsPlayer();   // a copy for this popup, so that the stats of the hero in the scene do not change
        stats.Calculate(DataBase.Current.SelectedHero);
        var hero = stats.GetStatsHero();
        txtMaxHealth.Content = NumberFormat.FloorToInt(hero.HealthMax).ToString(CultureInfo.InvariantCulture);
        txtEvadeChanceUp.Content = NumberFormat.FormatPercent(hero.EvadeChance);
        Show(txtDamageUp, StatsSecondaryType.Damage);
        Show(txtAttackSpeedUp, StatsSecondaryType.RPM);
        Show(txtMoveSpeedUp, StatsSecondaryType.MoveSpeed);
        Show(txtReloadCooldown, StatsSecondaryType.ReloadCooldown);
        Show(txtDashCooldown, StatsSecondaryType.DashCooldown);
        Show(txtCriticalChanceUp, StatsSecondaryType.CriticalChance);   // a percentage of the gun's own critical chance

        void Show(Text text, StatsSecondaryType type)
        {
            var share = MathF.Round(stats.GetRateBonus(type), 3);   // rounds the percentage to one decimal: 0.123 is 12.3 %
            text.Content = (share > 0 ? "+" : "") + NumberFormat.FormatPercent(share);
        }
    }
}
