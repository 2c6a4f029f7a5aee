namespace Game.UI.Items;

public static class UIItemInfoExtensions
{
    /// <summary>Tells about the item in a picture: about the player's own one, or else about one that he could get.</summary>
    public static void ShowItemInfo(this UIObject anchor, int itemId) =>
        anchor.ShowItemInfo(DataBase.Current.GetLobby().GetInventory().FindPictured(itemId));

    /// <summary>Opens the popup for this kind of item. Items without a popup are explained in a bubble beside the view.</summary>
    public static void ShowItemInfo(this UIObject anchor, ItemDataWrapper thing)
    {
        var views = anchor.GetUIManager();
        if (views.FindObject<UIItemBubble>() is not { Entity.ActiveInHierarchy: false })
            return;
        var type = DataBase.Current.Tables.FindItem(thing.GetId()).ItemType;
        if (type == ItemType.ActionPoint)
        {
            views.FindPopup<UIPopupDungeonKeyInfo>()?.Open();
            return;
        }
        if (views.FindViews<IItemDetails>().FirstOrDefault(popup => popup.Tells(type)) is { } details)
        {
            details.OpenFor(thing);
            if (type is ItemType.MovingWeapon or ItemType.FixedWeapon or ItemType.ThrowWeapon)
                TellViewsAround(anchor);
            return;
        }
        anchor.ShowItemBubble(thing.GetId());
    }

    /// <summary>Explains an item in a bubble beside the view.</summary>
    public static void ShowItemBubble(this UIObject anchor, int itemId)
    {
        if (anchor.GetUIManager().FindObject<UIItemBubble>() is not { Entity.ActiveInHierarchy: false } bubble)
            return;
        bubble.SetUp(itemId);
        bubble.Open();
        bubble.PointAt(anchor.Transform.Position);
    }

    private static void TellViewsAround(UIObject anchor)
    {
        for (var entity = anchor.Entity; entity != null; entity = entity.Parent)
            entity.Get<IItemClicked>()?.ItemClicked();
    }
}
