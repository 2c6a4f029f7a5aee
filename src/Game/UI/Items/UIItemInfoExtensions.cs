using Game.UI.Trials;

namespace Game.UI.Items;

/// <summary>Tells the player about a thing that was tapped.</summary>
public static class UIItemInfoExtensions
{
    /// <summary>Shows it beside the view. What has a page of its own gets it as soon as that page exists.</summary>
    public static void ShowItemInfo(this UIObject anchor, int itemId)
    {
        if (anchor.GetUIManager()?.FindObject<UIItemBubble>() is not { } bubble || bubble.Entity.ActiveInHierarchy)
            return;
        if (ItemQueries.FindItem(DataBase.Current.Tables, itemId).ItemType == ItemType.ActionPoint)
        {
            anchor.GetUIManager()?.FindPopup<UIPopupDungeonKeyInfo>()?.Open();
            return;
        }
        bubble.SetUp(itemId);
        bubble.Open();
        bubble.PointAt(anchor.Transform.Position);
    }
}
