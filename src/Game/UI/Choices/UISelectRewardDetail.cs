using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Choices;

/// <summary>What the chosen thing is.</summary>
public sealed class UISelectRewardDetail : UIObject
{
    public required UIIcon icon;
    public required UIGrade grade;
    public required Text nameText;
    public required Text descText;

    public void SetUp(int itemId)
    {
        var row = ItemQueries.FindItem(DataBase.Current.Tables, itemId);
        icon.SetUp(row.Icon);
        grade.SetGrade(row.ItemGrade);
        nameText.SetLocalizedText(row.Name);
        descText.SetLocalizedText(row.Desc);
    }
}
