using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Gear.Stats;

/// <summary>A bonus of a primary stat, at its present level and at the next one.</summary>
public sealed class UIStatsPrimaryBonusDiffInfo : UIObject
{
    public required Text txtName;
    public required UIStatsPrimaryBonusInfo now;
    public required UIStatsPrimaryBonusInfo next;

    public void SetUp(int primary, float affinityMultiplier, RowStatsSecondary row)
    {
        txtName.SetLocalizedText(row.Name);
        now.SetUp(primary, affinityMultiplier, row);
        next.SetUp(primary + 1, affinityMultiplier, row);
    }
}
