using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Gear.Panels;

public enum ItemPanelType
{
    MovingWeapon = 0,
    FixedWeapon = 1,
    ThrowWeapon = 2,
    Equip = 3,
    Hero = 4,
    Relic = 5,
    Rune = 6,
}

/// <summary>Shows the details of one thing, whether or not the player owns it, and buttons for what can be done with it.</summary>
public abstract class UIItemPanel : UIObject
{
    public required UIInventoryItem item;
    public required Text txtName;
    public required Text txtDesc;
    public Text? txtFrom;   // tells where the thing can be found, if the player does not own it
    public Image[] glow = [];   // shines behind the thing's picture, in the colour of its grade
    public Button? btnDiff;   // opens the details of what the hero wears in the same slot, to compare both

    public abstract ItemPanelType PanelType { get; }

    public ItemDataWrapper Item { get; private set; }

    protected static DataBase Data => DataBase.Current;

    protected UIPageLobbyEquipNew? Page => this.GetUIManager().FindPage<UIPageLobbyEquipNew>();

    /// <summary>Whether the panel is on the gear page. In popups it only shows the thing, without buttons.</summary>
    protected bool IsOnPage => Entity.GetInParents<UIPageLobbyEquipNew>() != null;

    protected override void Init()
    {
        item.button.Enabled = false;   // the details are open already, so a tap on the picture does nothing
    }

    public void SetUpByUid(long uid)
    {
        Item = Data.GetLobby().GetInventory().FindItemByUid(uid);
        item.Open();
        item.SetUp(uid);
        Show(Item.GetRow());
    }

    /// <summary>Shows a thing that the player may not own.</summary>
    public void SetUpById(int id)
    {
        Item = Data.GetLobby().GetInventory().FindItem(id);
        if (!Item.IsValid())
            Item = new ItemDataWrapper(ItemData.Default(id, 0, 0));
        item.Open();
        item.SetUp(id, disable: false);
        Show(Item.GetRow());
    }

    public void Reload()
    {
        if (!Item.IsValid())
            return;
        if (Data.GetLobby().GetInventory().FindItemByUid(Item.GetUid()).IsValid())
            SetUpByUid(Item.GetUid());
        else
            SetUpById(Item.GetId());
    }

    public void SetLevel(int level) => item.SetLevelText(level);

    public void SetPlusLevel(int level) => item.SetPlusLevelText(level);

    /// <summary>Updates the buttons for what the player can do with the thing.</summary>
    public virtual void Refresh() { }

    protected abstract void ShowItem(ItemDataWrapper shown);

    private void Show(RowItem row)
    {
        foreach (var light in glow)
            light.Color = (Materials.Current.FindGrade(row.ItemGrade)?.color ?? Color.White) with { A = light.Color.A };
        txtName.SetLocalizedText(row.Name);
        txtDesc.SetLocalizedText(row.Desc);
        txtFrom?.SetLocalizedText(row.AcquisitionText);
        item.HideMarkers();   // the panel itself tells in words what these marks mean
        btnDiff?.Entity.SetActive(false);
        ShowItem(Item);
    }
}
