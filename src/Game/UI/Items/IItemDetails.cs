namespace Game.UI.Items;

/// <summary>A popup that tells all about things of some kinds. A tap on such a thing finds it by itself.</summary>
public interface IItemDetails
{
    bool Tells(ItemType type);

    /// <summary>Opens with that thing in it, owned or not.</summary>
    void OpenFor(int itemId);
}

/// <summary>A view that wants to know when something inside it has been looked at, to take away its mark for new things.</summary>
public interface IItemClicked
{
    void ItemClicked();
}
