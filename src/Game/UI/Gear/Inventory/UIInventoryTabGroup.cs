namespace Game.UI.Gear.Inventory;

public sealed class UIInventoryTabGroup : UIObject
{
    public List<UIInventoryTab> tabs = [];

    public event Action<UIInventoryTab>? OnTab;

    public UIInventoryTab? CurrentTab { get; private set; }

    protected override void Init()
    {
        foreach (var tab in tabs)
            tab.OnTab += SelectTab;
    }

    public void SelectTab(UIInventoryTab? tab)
    {
        foreach (var other in tabs)
        {
            if (other != tab)
                other.SetFocus(false);   // needed because the layout file shows the first tab as chosen
        }
        tab?.SetFocus(true);
        CurrentTab = tab;
        if (tab != null)
            OnTab?.Invoke(tab);
    }

    /// <summary>Selects a tab, even one that the player could not choose yet.</summary>
    public void SetUp(InventoryTabType type)
    {
        if (tabs.Find(tab => tab.Type == type) is { } found)
            SelectTab(found);
    }
}
