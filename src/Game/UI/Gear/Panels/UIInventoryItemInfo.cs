using Game.UI.Widgets;

namespace Game.UI.Gear.Panels;

/// <summary>The area beside a list that shows the details of the chosen thing. It has a panel for each kind of thing.</summary>
public sealed class UIInventoryItemInfo : UIObject
{
    public List<UIItemPanel> panels = [];
    public UIHeroPicture? hero;   // the picture of the hero beside the details

    public event Action? Closed;

    protected override void OnClose()
    {
        base.OnClose();
        Closed?.Invoke();
    }

    /// <summary>Opens the panel for a kind of thing and closes the others.</summary>
    public UIItemPanel? ShowPanel(ItemPanelType type)
    {
        Open();
        hero?.Show(DataBase.Current.SelectedHero);
        UIItemPanel? shown = null;
        foreach (var panel in panels)
        {
            if (panel.PanelType == type)
                (shown = panel).Open();
            else
                panel.Close();
        }
        return shown;
    }

    /// <summary>Updates the details, as another view may have changed the thing.</summary>
    public void Reload()
    {
        if (Entity.ActiveSelf)
            panels.Find(panel => panel.Entity.ActiveSelf)?.Reload();
    }
}
