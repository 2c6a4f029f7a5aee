using Game.Play;
using Game.UI.Common;

namespace Game.UI.Settings;

/// <summary>What the Escape key does when no text field or other control has handled it.</summary>
internal static class BackKey
{
    /// <summary>
    /// Closes the topmost view. If none is open, opens the settings, except while the game is loading or showing something that the player should watch.
    /// </summary>
    public static void GoBack(this UIPopup settings)
    {
        var views = settings.GetUIManager();
        var overlay = views.FindIfThere<UIBlocking>();
        if (overlay is { IsPointing: true })
            overlay.Close();   // the overlay shows a lesson of the tutorial, which the player may skip
        else if (!views.GoBack() && !views.IsLoading && !views.IsShowingNews() && overlay is not { Entity.ActiveSelf: true } && settings.GetMode<DungeonMode>() is not { IsOver: true })
            settings.Open();
    }
}
