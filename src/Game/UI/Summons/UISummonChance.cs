using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Summons;

/// <summary>One line of the chances of a summon.</summary>
public sealed class UISummonChance : UIObject
{
    public required Text txtName;
    public required Text txtPercent;

    public void SetUp(string textName, float percent)
    {
        txtName.SetLocalizedText(textName);
        txtPercent.Content = NumberFormat.FormatPercent(percent);
    }
}
