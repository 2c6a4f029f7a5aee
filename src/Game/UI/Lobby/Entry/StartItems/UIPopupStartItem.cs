using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Entry.StartItems;

/// <summary>Sells items that the hero has at the beginning of the next run.</summary>
[InLobby]
public sealed class UIPopupStartItem : UIPopup
{
    public required UISelectStartItem selectStartItem;
    public required UIStartItem prefab;
    public required UICostButton costButton;
    public required Button refreshButton;

    private readonly List<UIStartItem> cells = [];
    private Action? whenBought;
    private int slot;
    private int selected;

    private static StartItemsDataWrapper Offers => DataBase.Current.GetLobby().GetStartItems();

    protected override void Init()
    {
        base.Init();
        selectStartItem.Close();
        prefab.Close();
        costButton.Close();
        costButton.OnClick += OnBuyClicked;
        refreshButton.Clicked += OnRefreshClicked;
    }

    /// <param name="forSlot">the hero's slot that is to be filled</param>
    /// <param name="then">called when the player has bought something for the slot</param>
    public void OpenFor(int forSlot, Action then)
    {
        whenBought = then;
        Open();
        SetUp(forSlot);
        this.TeachOnce(Lesson.StartItems);
    }

    public void SetUp(int forSlot)
    {
        slot = forSlot;
        ShowOffers();
        SelectFirst().Forget();
    }

    private void ShowOffers()
    {
        foreach (var cell in cells)
            cell.Close();
        var offers = Offers.GetItems().ToList();
        for (var i = 0; i < offers.Count; i++)
        {
            if (i == cells.Count)
                AddCell();
            if (!offers[i].GetRow().IsValid())
                continue;
            cells[i].Open();
            cells[i].SetUp(i);
        }
        refreshButton.Entity.SetActive(Offers.GetRefreshCount() > 0);
    }

    private void AddCell()
    {
        var cell = prefab.Entity.Copy().Get<UIStartItem>()!;
        cell.OnSelect += SelectItem;
        cells.Add(cell);
    }

    // Selects an item that fits into the slot. Selecting any other would open the popup with a message that the item cannot be bought.
    private async Task SelectFirst()
    {
        await Wait.NextFrame(GetCancellationToken());
        (cells.Where((cell, i) => cell.Entity.ActiveSelf && CanTakeItem(i)).FirstOrDefault() ?? cells.Find(cell => cell.Entity.ActiveSelf))?.Select();
    }

    private void SelectItem(int index)
    {
        selected = index;
        selectStartItem.Open();
        selectStartItem.SetUp(index);
        var row = Offers.GetItem(index).GetRow();
        costButton.SetUp(row.CostItemId, row.Cost, disable: false);
        if (CanTakeItem(index))
            costButton.Open();
        else
            costButton.Close();
        if (IsOnSale(index) && FindObjection(index) is { } why)
            this.GetUIManager().ShowToast(RowText.GetText(why));
    }

    private bool CanTakeItem(int index) => IsOnSale(index) && FindObjection(index) == null;

    private static bool IsOnSale(int index) => Offers.GetItem(index) is var offer && offer.GetRow().IsValid() && !offer.IsSoldOut();

    // Finds the reason why an item should not be bought for this slot; null if there is none. The first reason is that the same item is in the slot already.
    private string? FindObjection(int index) =>
        Offers.GetSlot(slot).GetId() == Offers.GetItem(index).GetId() ? "SameStartItem" : HasSameKind(index) ? "SameCategoryItem" : null;

    // Whether another slot has a weapon of the same kind as this offer. The hero can carry only one of each kind.
    private bool HasSameKind(int index)
    {
        var type = TypeOf(Offers.GetItem(index));
        return type is ItemType.MovingWeapon or ItemType.FixedWeapon or ItemType.ThrowWeapon
            && Offers.GetSlots().Where((item, i) => i != slot && item.IsValid()).Any(item => TypeOf(item) == type);

        static ItemType TypeOf(StartItemDataWrapper item) => DataBase.Current.Tables.FindItem(item.GetRow().ItemId).ItemType;
    }

    // Buys the selected item. If the slot is filled, asks first: the item in it was paid for and would be lost.
    private void OnBuyClicked()
    {
        if (Offers.GetSlot(slot).IsValid())
            this.GetUIManager().FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("ReplaceStartItem", Buy, null).SuggestCancel();
        else
            Buy();
    }

    private void Buy()
    {
        if (this.GetMode<LobbyMode>()?.BuyStartItem(slot, selected) != true)
            return;
        cells[selected].MarkSoldOut();
        whenBought?.Invoke();
        Close();
    }

    private void OnRefreshClicked()
    {
        DataBase.Current.GetLobby().RefreshStartItems();
        SetUp(slot);
    }
}
