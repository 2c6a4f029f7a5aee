namespace Game.UI.Items;

/// <summary>A popup that shows the details of things of some kinds. It is found by itself when the player taps such a thing.</summary>
public interface IItemDetails
{
    bool Tells(ItemType type);

    /// <summary>Opens the popup for an item, whether or not the player owns it.</summary>
    void OpenFor(int itemId);
}

/// <summary>A view that is told when the player has looked at something in it, to take away the mark for new things.</summary>
public interface IItemClicked
{
    void ItemClicked();
}
