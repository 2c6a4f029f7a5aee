using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Lobby.Entry.StartItems;

/// <summary>A slot for an item that the hero takes into the next run. A tap opens the shop for such items.</summary>
public sealed class UIStartItemSlot : UIObject
{
    public int slot;

    public required UIItem item;
    public required Button selectButton;
    public required Entity emptySlot;

    protected override void Init()
    {
        item.SetButtonEnabled(false);   // a tap opens the shop and does not show the details
        selectButton.Clicked += OnSelectClicked;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Refresh();
    }

    public void Refresh()
    {
        var row = this.GetDataBase()?.GetLobby().GetStartItems().GetSlot(slot).GetRow() ?? default;
        emptySlot.SetActive(!row.IsValid());
        item.Entity.SetActive(row.IsValid());
        if (row.IsValid())
            item.SetUp(row.ItemId, row.Amount);
    }

    private void OnSelectClicked() => this.GetUIManager().FindPopup<UIPopupStartItem>()?.OpenFor(slot, Refresh);
}
