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

    public void SetUpByUid(long uid) => SetUp(Data.GetLobby().GetInventory().FindItemByUid(uid));

    /// <summary>Shows what a picture of this item stands for, such as in a shop.</summary>
    public void SetUpById(int id) => SetUp(Data.GetLobby().GetInventory().FindPictured(id));

    /// <summary>Shows this very thing: all numbers are its own, whoever owns it.</summary>
    public void SetUp(ItemDataWrapper shown)
    {
        Item = shown;
        var row = shown.GetRow();
        item.Open();
        item.SetUp(shown);
        item.HideMarkers();   // the panel itself tells in words what these marks mean
        if (!shown.IsMine())
            item.HideGauge();
        foreach (var light in glow)
            light.Color = (Materials.Current.FindGrade(row.ItemGrade)?.color ?? Color.White) with { A = light.Color.A };
        txtName.SetLocalizedText(row.Name);
        txtDesc.SetLocalizedText(row.Desc);
        txtFrom?.SetLocalizedText(row.AcquisitionText);
        btnDiff?.Entity.SetActive(false);
        ShowItem(shown);
    }

    public void Reload()
    {
        if (!Item.IsValid())
            return;
        if (Data.GetLobby().GetInventory().FindItemByUid(Item.GetUid()) is var mine && mine.IsValid())
            SetUp(mine);
        else
            SetUpById(Item.GetId());
    }

    /// <summary>Updates the buttons for what the player can do with the thing.</summary>
    public virtual void Refresh() { }

    protected abstract void ShowItem(ItemDataWrapper shown);

    /// <summary>Whether the player has nothing of this kind, so that the panel tells where to find it.</summary>
    protected static bool IsMissing(ItemDataWrapper shown) => !Data.GetLobby().GetInventory().FindItem(shown.GetId()).IsOwned();
}
