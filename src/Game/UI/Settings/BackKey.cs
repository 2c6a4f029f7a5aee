using Game.Play;
using Game.UI.Common;

namespace Game.UI.Settings;

/// <summary>What Escape and the game pad's buttons for back and pause do when no text field or other control has handled them.</summary>
internal static class BackKey
{
    /// <summary>Closes the topmost view. If none is open, Escape and the pause button open the settings.</summary>
    public static void GoBack(this UIPopup settings)
    {
        var (views, keys) = (settings.GetUIManager(), Runtime.Current.Interface);
        var overlay = views.FindIfThere<UIBlocking>();
        if (keys.WentBack && overlay is { IsPointing: true })
            overlay.Close();   // the overlay shows a lesson of the tutorial, which the player may skip
        else if (!(keys.WentBack && views.GoBack()) && keys.WentToMenu && CanPause())
            settings.Open();

        // Whether the pause menu may open. It does not while the game is loading or showing something that the player should watch.
        bool CanPause() => !views.HasOpenPopup() && !views.IsLoading && !views.IsShowingNews() && overlay is not { Entity.ActiveSelf: true }
            && settings.GetMode<DungeonMode>() is not { IsOver: true };
    }
}
