using Game.Play;
using Game.UI.Common;

namespace Game.UI.Settings;

/// <summary>What the Escape key does when no control has used it.</summary>
internal static class BackKey
{
    /// <summary>Closes the topmost view. If there is none, opens the settings, unless a scene is being shown.</summary>
    public static void GoBack(this UIPopup settings)
    {
        var views = settings.GetUIManager();
        var overlay = views.FindIfThere<UIBlocking>();
        if (overlay is { IsPointing: true })
            overlay.Close();   // a player who does not want a lesson can leave it
        else if (!views.GoBack() && !views.IsLoading && !views.IsShowingNews() && overlay is not { Entity.ActiveSelf: true } && settings.GetMode<DungeonMode>() is not { IsOver: true })
            settings.Open();
    }
}
