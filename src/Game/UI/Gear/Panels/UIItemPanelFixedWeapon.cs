using System.Globalization;
using Engine.UI;
using Game.Play;

namespace Game.UI.Gear.Panels;

/// <summary>The details of a large gun. During a run they show the gun of that run.</summary>
public sealed class UIItemPanelFixedWeapon : UIItemPanel
{
    private const int CentimetresOfStep = 100;

    public required Text txtDPS;
    public required Text txtDamage;
    public required Text txtRPM;
    public required Text txtRange;
    public required Text txtCritRate;

    public override ItemPanelType PanelType => ItemPanelType.FixedWeapon;

    protected override void ShowItem(ItemDataWrapper shown)
    {
        var level = shown.GetLevel();
        var enforce = this.GetMode<DungeonMode>() == null ? 0 : Data.GetDungeon().GetHero().GetFixedWeapon().GetEnforce();
        var row = Data.Tables.FindWeaponNew(shown.GetId());
        txtDPS.Content = Write(row.GetDps(level, enforce));
        txtDamage.Content = Write(row.Damage * (row.GetDamageUp(level, enforce) + 1));
        txtRPM.Content = Write(row.RPM);
        txtRange.Content = Write(row.Range * CentimetresOfStep);
        txtCritRate.Content = NumberFormat.FormatPercent(row.CriticalChance);
    }

    private static string Write(float value) => NumberFormat.FloorToInt(value).ToString(CultureInfo.InvariantCulture);
}
