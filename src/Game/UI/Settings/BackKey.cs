using Game.Play;
using Game.UI.Common;

namespace Game.UI.Settings;

/// <summary>What Escape does wherever no control has taken it.</summary>
internal static class BackKey
{
    /// <summary>Closes what lies on top. Where there is nothing it opens the settings, unless the player is being shown something.</summary>
    public static void GoBack(this UIPopup settings)
    {
        var views = settings.GetUIManager();
        var overlay = views.FindIfThere<UIBlocking>();
        if (overlay is { IsPointing: true })
            overlay.Close();   // who does not want to be led goes his own way
        else if (!views.GoBack() && !views.IsLoading && !views.IsShowingNews() && overlay is not { Entity.ActiveSelf: true } && settings.GetMode<DungeonMode>() is not { IsOver: true })
            settings.Open();
    }
}
