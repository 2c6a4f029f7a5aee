using Engine.Input;
using Game.UI.Settings;

namespace Game.UI.Pages;

/// <summary>Escape pauses a run, and in the pause asks whether to give up; any other popup it closes. A game pad has a button of its own for the pause.</summary>
internal static class PauseKey
{
    public static void Tick(PageActivity page)
    {
        var input = Runtime.Current.Input;
        if (!input.WentBack)
            return;
        var views = page.GetUIManager()!;
        if (input.Keys.WentDown(Key.Escape) && views.GetTopPopup() is UIPopupSettingDungeon settings)
            settings.RequestGiveUp();
        else if (!views.GoBack())
            views.FindPopup<UIPopupSettingDungeon>()?.Open();
    }
}
