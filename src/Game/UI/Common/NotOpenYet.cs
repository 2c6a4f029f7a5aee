namespace Game.UI.Common;

/// <summary>For buttons whose feature does not exist yet: tells the player that it will come later.</summary>
public static class NotOpenYet
{
    public static void Tell(IPoolable view) => view.GetUIManager().ShowToast(RowText.GetText("ComingSoon"));
}
