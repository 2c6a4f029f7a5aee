namespace Game.UI.Items;

/// <summary>A popup that shows the details of certain kinds of items. It opens when the player taps such an item anywhere.</summary>
public interface IItemDetails
{
    bool Tells(ItemType type);

    /// <summary>Opens the popup for this very thing, whoever owns it.</summary>
    void OpenFor(ItemDataWrapper thing);
}

/// <summary>A view that is told when the player has looked at something in it, to take away the mark for new things.</summary>
public interface IItemClicked
{
    void ItemClicked();
}
