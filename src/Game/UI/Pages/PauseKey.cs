using Game.Play;
using Game.UI.Settings;

namespace Game.UI.Pages;

/// <summary>Escape pauses a run that is not over; any popup it closes first. What else it does in the pause, the popup says itself.</summary>
internal static class PauseKey
{
    public static void Tick(PageActivity page)
    {
        if (Runtime.Current.Interface.WentBack && !page.GetUIManager()!.GoBack() && page.GetMode<DungeonMode>() is { IsOver: false })
            page.GetUIManager()!.FindPopup<UIPopupSettingDungeon>()?.Open();
    }
}
