namespace Game.UI.Items;

/// <summary>Tells the player about a thing that was tapped.</summary>
public static class UIItemInfoExtensions
{
    /// <summary>Shows it beside the view. What has a page of its own gets it as soon as that page exists.</summary>
    public static void ShowItemInfo(this UIObject anchor, int itemId)
    {
        if (anchor.GetUIManager()?.FindObject<UIItemBubble>() is not { } bubble || bubble.Entity.ActiveInHierarchy)
            return;
        bubble.SetUp(itemId);
        bubble.Open();
        bubble.Transform.Position = anchor.Transform.Position;
    }
}
