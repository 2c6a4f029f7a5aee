using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;

namespace Game.UI.Lobby.Entry.StartItems;

/// <summary>The details of the selected item in the shop for the next run.</summary>
public sealed class UISelectStartItem : UIObject
{
    public required UIItem item;
    public required Text nameText;
    public required Text descText;
    public required Entity soldOut;

    /// <param name="place">the thing's place in the offer</param>
    public void SetUp(int place)
    {
        var offer = DataBase.Current.GetLobby().GetStartItems().GetItem(place);
        var row = DataBase.Current.Tables.FindItem(offer.GetRow().ItemId);
        item.SetUp(row.Id, offer.GetRow().Amount);
        nameText.SetLocalizedText(row.Name);
        descText.SetLocalizedText(row.ItemType is ItemType.FixedWeapon or ItemType.ThrowWeapon ? row.Desc : $"StartItemDesc_{row.Id}");
        soldOut.SetActive(offer.IsSoldOut());
    }
}
