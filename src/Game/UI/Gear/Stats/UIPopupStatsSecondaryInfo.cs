using System.Globalization;
using Engine.UI;
using Game.Stats;

namespace Game.UI.Gear.Stats;

/// <summary>What all the gear, stars and relics of the selected hero come to.</summary>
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
        var stats = new StatsPlayer();   // the hero in the scene keeps its own
        stats.Calculate(DataBase.Current.SelectedHero);
        var hero = stats.GetStatsHero();
        txtMaxHealth.Content = NumberFormat.FloorToInt(hero.HealthMax).ToString(CultureInfo.InvariantCulture);
        txtEvadeChanceUp.Content = NumberFormat.FormatPercent(hero.EvadeChance);
        Show(txtDamageUp, "+", StatsSecondaryType.Damage);
        Show(txtAttackSpeedUp, "+", StatsSecondaryType.RPM);
        Show(txtMoveSpeedUp, "+", StatsSecondaryType.MoveSpeed);
        Show(txtReloadCooldown, "-", StatsSecondaryType.ReloadCooldown);
        Show(txtDashCooldown, "-", StatsSecondaryType.DashCooldown);
        Show(txtCriticalChanceUp, "+", StatsSecondaryType.CriticalChance);   // of what the gun has

        void Show(Text text, string sign, StatsSecondaryType type)
        {
            var share = stats.GetRateBonus(type);
            text.Content = (share > 0 ? sign : "") + NumberFormat.FormatPercent(share);
        }
    }
}
