using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Summons;

public sealed class UISummonChance : UIObject
{
    public required Text txtName;
    public required Text txtPercent;
    public required UIIcon icon;
    public required UIGrade grade;

    public void SetUp(string textName, float percent)
    {
        txtName.SetLocalizedText(textName);
        txtPercent.Content = NumberFormat.FormatPercent(percent);
    }

    /// <summary>Shows one item as an example, because a line can give the chance for many items.</summary>
    public void ShowExample(int itemId)
    {
        var row = this.GetTableStore().FindItem(itemId);
        icon.SetUp(row.Icon);
        grade.SetGrade(row.ItemGrade);
    }
}
