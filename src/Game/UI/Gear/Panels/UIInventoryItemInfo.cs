using Game.UI.Widgets;

namespace Game.UI.Gear.Panels;

/// <summary>The place beside a list where the chosen thing is told about, with a panel for each kind.</summary>
public sealed class UIInventoryItemInfo : UIObject
{
    public List<UIItemPanel> panels = [];
    public UIHeroPicture? hero;   // who may get it

    public event Action? Closed;

    protected override void OnClose()
    {
        base.OnClose();
        Closed?.Invoke();
    }

    /// <summary>Opens the panel for that kind and closes the others.</summary>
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

    /// <summary>What is told about may have changed elsewhere.</summary>
    public void Reload()
    {
        if (Entity.ActiveSelf)
            panels.Find(panel => panel.Entity.ActiveSelf)?.Reload();
    }
}
