using Engine.UI;
using Game.UI.Common;
using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Inventory;

/// <summary>A list of all things of one kind. It is filled again each time it opens, but the cells are kept and reused.</summary>
public abstract class UIInventoryGrid : UIObject
{
    public required UIInventoryItem inventoryItemPrefab;
    public required Entity emptyInventory;
    public Button? btnInfo;

    private (long Uid, int Id) chosen;

    public abstract InventoryTabType TabType { get; }

    /// <summary>The popup that explains where such things come from.</summary>
    protected virtual UIPopup? InfoPopup => null;

    protected static DataBase Data => DataBase.Current;

    private Cells<UIInventoryItem> Cells => field ??= new(inventoryItemPrefab, cell => cell.OnSelect += (uid, id) =>
    {
        OnSelectItem(uid, id);
        Choose(uid, id);
    });

    protected override void Init()
    {
        inventoryItemPrefab.Close();
        btnInfo?.Clicked += () => InfoPopup?.Open();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
    }

    public virtual void SetUp()
    {
        CloseAllCells();
        emptyInventory.SetActive(true);
    }

    public void CloseAllCells() => Cells.Clear();

    public UIInventoryItem? FindFirstOwnedCell() => Cells.FirstOrDefault(cell => cell.HasUid);

    /// <summary>The thing with which the player learns to wear such things.</summary>
    protected virtual UIInventoryItem? FindExample() => FindFirstOwnedCell();

    public UIInventoryItem? FindCell(int itemId) => Cells.FirstOrDefault(cell => cell.ItemId == itemId);

    /// <summary>Puts a frame around one thing in the list. If the player does not own it, the uid is 0.</summary>
    public void Choose(long uid, int id)
    {
        chosen = (uid, id);
        foreach (var cell in Cells)
            Frame(cell);
    }

    public void ChooseNothing() => Choose(0, 0);

    /// <summary>Shows the details of the thing that was tapped.</summary>
    protected abstract void OnSelectItem(long uid, int id);

    /// <summary>Adds a cell for each of these things, whether or not the player owns it.</summary>
    protected void AddAll(IEnumerable<int> ids)
    {
        foreach (var id in ids)
        {
            if (Data.GetLobby().GetInventory().FindItem(id) is var item && item.IsOwned())
                AddOwned(item.GetUid());
            else
                AddMissing(id);
        }
    }

    protected UIInventoryItem AddOwned(long uid)
    {
        var cell = AddCell();
        cell.SetUp(uid);
        Frame(cell);
        return cell;
    }

    /// <summary>Makes a list that stays fast even if the player has hundreds of things.</summary>
    /// <param name="getUid">finds the uid of the thing at a place in the list</param>
    protected LongList<UIInventoryItem> MakeLongList(Func<int, long> getUid) => new(inventoryItemPrefab, Cells, (cell, number) =>
    {
        cell.SetUp(getUid(number));
        Frame(cell);
    });

    /// <summary>Scrolls to the first thing that the player owns, in lists where such things do not come first.</summary>
    protected void ScrollToFirstOwned() => ScrollTo(FindFirstOwnedCell());

    protected void ScrollToChosen() => ScrollTo(Cells.FirstOrDefault(cell => cell.IsChosen));

    /// <summary>Adds a grey cell for a thing that the player does not own.</summary>
    protected void AddMissing(int id)
    {
        var cell = AddCell();
        cell.SetUp(id, disable: true);
        Frame(cell);
    }

    protected void ShowInfo(ItemPanelType type, long uid, int id)
    {
        if (this.GetUIManager().FindPage<UIPageLobbyEquipNew>()?.ItemInfoTop.ShowPanel(type) is not { } panel)
            return;
        if (uid > 0)
            panel.SetUpByUid(uid);
        else
            panel.SetUpById(id);
    }

    protected void CloseInfo() => this.GetUIManager().FindPage<UIPageLobbyEquipNew>()?.CloseInfo();

    /// <summary>
    /// Explains how to put on such a thing, and then lets the player touch only one that the player owns. The lesson is completed when the hero
    /// wears it.
    /// </summary>
    protected void TeachToWear(int lesson, LayoutGroup layout, Action? onPointing = null)
    {
        if (!Entity.ActiveInHierarchy || Data.GetTutorial().IsCompleted(lesson) || FindFirstOwnedCell() == null || this.GetUIManager().FindObject<UITutorial>() is not { } tutorial)
            return;
        tutorial.OnCompleted += () =>
        {
            if (!Entity.ActiveInHierarchy || FindExample() is not { } first || this.GetUIManager().FindObject<UIBlocking>() is not { } blocking)
                return;
            layout.Rebuild();
            blocking.Open();
            blocking.Focus(first.Entity, 32, -32);
            onPointing?.Invoke();
        };
        tutorial.ShowTutorial(lesson);
    }

    private void ScrollTo(UIInventoryItem? cell)
    {
        var list = inventoryItemPrefab.Entity.GetInParents<ScrollView>();
        if (list == null || cell == null)
            return;
        inventoryItemPrefab.Entity.GetInParents<LayoutGroup>()?.Rebuild();
        list.Show(cell.Entity.Get<Element>()!);
    }

    private void Frame(UIInventoryItem cell) => cell.IsChosen = chosen != default && chosen == (cell.Uid, cell.ItemId);

    private UIInventoryItem AddCell()
    {
        emptyInventory.SetActive(false);
        return Cells.Add();
    }
}
