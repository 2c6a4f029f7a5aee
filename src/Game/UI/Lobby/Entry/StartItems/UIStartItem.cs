using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Lobby.Entry.StartItems;

/// <summary>Something that can be bought for the next run.</summary>
public sealed class UIStartItem : UIObject
{
    public required UIItem item;
    public required Toggle toggle;
    public required Entity select;
    public required Entity soldOut;

    private int index;

    /// <summary>Raised when the player has selected the item, with its place in the list of offers.</summary>
    public event Action<int>? OnSelect;

    protected override void Init()
    {
        select.SetActive(false);
        item.SetButtonEnabled(false);   // a tap selects the item and does not show its details
        toggle.Changed += isOn =>
        {
            select.SetActive(isOn);
            if (isOn)
                OnSelect?.Invoke(index);
        };
    }

    /// <param name="place">the thing's place in the offer</param>
    public void SetUp(int place)
    {
        index = place;
        var offer = DataBase.Current.GetLobby().GetStartItems().GetItem(place);
        item.SetUp(offer.GetRow().ItemId, offer.GetRow().Amount);
        soldOut.SetActive(offer.IsSoldOut());
    }

    public void MarkSoldOut() => soldOut.SetActive(true);

    /// <summary>Selects the item, as a tap would.</summary>
    public void Select()
    {
        toggle.SetSilently(false);
        toggle.IsOn = true;
    }
}
