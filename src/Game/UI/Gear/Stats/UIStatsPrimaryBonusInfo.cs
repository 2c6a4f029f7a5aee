using Engine.UI;
using Game.Stats;

namespace Game.UI.Gear.Stats;

public sealed class UIStatsPrimaryBonusInfo : UIObject
{
    public required Text txtLevel;
    public required Text txtBonus;

    public void SetUp(int primary, float affinityMultiplier, RowStatsSecondary row)
    {
        txtLevel.Content = NumberFormat.FormatLevel(primary);
        // The first level of a primary stat gives no bonus, so one level is subtracted.
        txtBonus.Content = BonusText.Measure(row.SecondaryType, row.GetSecondaryValue(primary - 1, affinityMultiplier));
    }
}
