using Game.UI.Settings;

namespace Game.UI.Pages;

/// <summary>Escape pauses a run, and gives up in the pause; any other popup it closes.</summary>
internal static class PauseKey
{
    public static void Tick(PageActivity page)
    {
        if (!Runtime.Current.Input.WentBack)
            return;
        var views = page.GetUIManager()!;
        if (views.GetTopPopup() is UIPopupSettingDungeon settings)
            settings.RequestGiveUp();
        else if (!views.GoBack())
            views.FindPopup<UIPopupSettingDungeon>()?.Open();
    }
}
