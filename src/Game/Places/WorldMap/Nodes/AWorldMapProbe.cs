using Game.Cameras;
using Game.UI.Lobby.Probes;
using Game.UI.Lobby.World;

namespace Game.Places.WorldMap.Nodes;

/// <summary>A place to which heroes can be sent for a while to look for things.</summary>
public sealed class AWorldMapProbe : AWorldMapNode
{
    public int probId;
    public required Entity activeDungeonIcon;
    public required Entity deactiveDungeonIcon;
    public required Entity goLock;

    public required Entity markerPlace;   // above the tower

    private UIProbe? marker;

    public override int Id => probId;

    protected override void OnAfterFrame(float frameTime) => UpdateMarker();

    protected override void Release()
    {
        ReleaseMarker();
        base.Release();
    }

    public override void SetUp()
    {
        var row = ProbeQueries.FindProbe(Data.Tables, probId);
        if (!row.IsValid() || row.Lock)
            ShowLocked();
        else if (TopDungeon < row.ConditionDungeon)
            ShowClosed();
        else
            ShowOpen();
    }

    public void ShowLocked() => Show(isOpen: false, isLocked: true);

    public override void ShowClosed() => Show(isOpen: false, isLocked: false);

    public void ShowOpen() => Show(isOpen: true, isLocked: false);

    /// <summary>Gives the player what the heroes have found, if they are back.</summary>
    public async Task TryReward()
    {
        var probe = Data.GetWorldMap().GetProbe(probId);
        if (marker.Exists() && probe.IsValid() && probe.IsCompleted())
            await marker.TryReward();
    }

    private void UpdateMarker()
    {
        if (!DataBase.HasLoaded || this.GetUIManager()?.FindPage<UIPageLobbyWorld>() is not { } page)
            return;
        if (!Data.GetWorldMap().GetProbe(probId).IsStarted())
        {
            ReleaseMarker();
            return;
        }
        if (!marker.Exists())
        {
            marker = page.TakeProbe();
            marker.SetUp(probId);
        }
        if (this.GetGameCamera()?.GetViewCamera() is { } camera)
            marker.Transform.Position = new(camera.WorldToScreen(markerPlace.Transform.Position), 0);
    }

    private void ReleaseMarker()
    {
        if (marker != null)
            this.GetUIManager()?.FindPage<UIPageLobbyWorld>()?.ReleaseProbe(marker);
        marker = null;
    }

    private void Show(bool isOpen, bool isLocked)
    {
        activeDungeonIcon.SetActive(isOpen);
        deactiveDungeonIcon.SetActive(!isOpen);
        goLock.SetActive(isLocked);
    }
}
