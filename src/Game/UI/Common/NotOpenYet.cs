namespace Game.UI.Common;

/// <summary>For buttons that lead to what the game does not have yet: the player is told so.</summary>
public static class NotOpenYet
{
    public static void Tell(IPoolable view) => view.GetUIManager().ShowToast(RowText.GetText("ComingSoon"));
}
