using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Entry.StartItems;

/// <summary>Sells things with which the next run begins.</summary>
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

    // Selects something that the player can take, so that the popup does not begin with a refusal.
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

    // Buying the thing that is already in the slot would be a waste.
    private string? FindObjection(int index) =>
        Offers.GetSlot(slot).GetId() == Offers.GetItem(index).GetId() ? "SameStartItem" : HasSameKind(index) ? "SameCategoryItem" : null;

    // The hero carries only one weapon of each kind.
    private bool HasSameKind(int index)
    {
        var type = TypeOf(Offers.GetItem(index));
        return type is ItemType.MovingWeapon or ItemType.FixedWeapon or ItemType.ThrowWeapon
            && Offers.GetSlots().Where((item, i) => i != slot && item.IsValid()).Any(item => TypeOf(item) == type);

        static ItemType TypeOf(StartItemDataWrapper item) => DataBase.Current.Tables.FindItem(item.GetRow().ItemId).ItemType;
    }

    // Asks first if the slot is filled, because the paid thing in it would be lost.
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
