using Game.Play;
using Game.Sound;

namespace Game.UI.Battle;

/// <summary>Stops the fight while a popup is open, so that the hero cannot be hurt meanwhile.</summary>
internal sealed class PopupPause(UIPageDungeon screen) : IDisposable
{
    private IDisposable? pause;

    public void Begin()
    {
        screen.GetUIManager().PopupMoved += OnPopupMoved;
        screen.GetMode<DungeonMode>()?.News.Leaving += End;   // ends the pause when the run is left: otherwise a hero who is still landing could never leave
    }

    public void Dispose()
    {
        screen.GetUIManager().PopupMoved -= OnPopupMoved;
        End();
    }

    private void OnPopupMoved(bool opens)
    {
        if (!screen.GetUIManager().HasOpenPopup() || screen.GetMode<DungeonMode>() is not { IsOver: false } mode || mode.IsFinished())
        {
            End();
        }
        else if (pause == null)
        {
            pause = Runtime.Current.Clock.Hold();
            screen.GetSoundManager()?.SetPaused(true);
        }
    }

    private void End()
    {
        if (pause == null)
            return;
        pause.Dispose();
        pause = null;
        screen.GetSoundManager()?.SetPaused(false);
    }
}
