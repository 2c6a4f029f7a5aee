using Game.Play;

namespace Game.UI.Battle;

/// <summary>The fight waits as long as a popup lies over it: nobody is beaten behind his own bag.</summary>
internal sealed class PopupPause(UIPageDungeon screen) : IDisposable
{
    private IDisposable? pause;

    public void Begin()
    {
        screen.GetUIManager().PopupMoved += OnPopupMoved;
        screen.GetMode<DungeonMode>()?.News.Leaving += End;   // a hero who is still landing would keep the run from ending
    }

    public void Dispose()
    {
        screen.GetUIManager().PopupMoved -= OnPopupMoved;
        End();
    }

    private void OnPopupMoved(bool opens)
    {
        if (screen.GetUIManager().HasOpenPopup() && screen.GetMode<DungeonMode>() is { IsOver: false } mode && !mode.IsFinished())
            pause ??= Runtime.Current.Clock.Hold();
        else
            End();
    }

    private void End()
    {
        pause?.Dispose();
        pause = null;
    }
}
