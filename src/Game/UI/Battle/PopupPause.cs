using Game.Play;

namespace Game.UI.Battle;

/// <summary>The fight waits as long as a popup lies over it: nobody is beaten behind his own bag.</summary>
internal sealed class PopupPause(UIPageDungeon screen) : IDisposable
{
    private bool isHeld;

    public void Begin() => screen.GetUIManager()?.PopupMoved += OnPopupMoved;

    public void Dispose()
    {
        screen.GetUIManager()?.PopupMoved -= OnPopupMoved;
        Hold(false);
    }

    private void OnPopupMoved(bool opens) =>
        Hold(screen.GetUIManager()?.HasOpenPopup() == true && screen.GetMode<DungeonMode>() is { IsOver: false });

    // Whatever else has stopped the time keeps it so.
    private void Hold(bool hold)
    {
        if (hold != isHeld)
            Runtime.Current.Clock.TimeScale = hold ? 0 : 1;
        isHeld = hold;
    }
}
