using Game.UI.Gear.Panels;

namespace Game.UI.Choices;

/// <summary>Shows the details of the thing that the player has selected, in a panel made for its kind.</summary>
public sealed class UISelectRewardDetail : UIObject
{
    public UIItemPanel[] panels = [];

    public void SetUp(int itemId)
    {
        var kind = DataBase.Current.Tables.FindItem(itemId).ItemType switch
        {
            ItemType.MovingWeapon => ItemPanelType.MovingWeapon,
            ItemType.Hero => ItemPanelType.Hero,
            ItemType.Relic => ItemPanelType.Relic,
            _ => ItemPanelType.Equip,
        };
        foreach (var panel in panels)
        {
            if (panel.PanelType != kind)
            {
                panel.Close();
                continue;
            }
            panel.Open();
            panel.SetUpById(itemId);
            panel.Refresh();
            (panel as UIItemPanelRelic)?.HideLevelUp();
        }
    }
}
