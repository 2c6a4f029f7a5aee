using System.Numerics;
using Game.Play;

namespace Game.Rooms;

/// <summary>
/// The root of each scene of a room. It places the scene on the grid of the stage, prepares the parts of the room one after the
/// other, and passes the events of the room on to them.
/// </summary>
public sealed class ARoomRoot : SceneObject
{
    private const int CellSize = 100;
    private const int FirstCell = 1000;

    private readonly List<SceneObject> reserve = [];
    private List<IRoomSetupable> setupables = [];
    private List<IRoomStartListener> startListeners = [];
    private List<IRoomClearListener> clearListeners = [];
    private List<IRoomEndListener> endListeners = [];
    private List<IRoomFinishListener> finishListeners = [];
    private AStartPosition? startPosition;

    public Task SetUp(int gridX, int gridY)
    {
        Entity.Name = $"RoomRoot_{gridX}_{gridY}";
        Transform.Position = new Vector3((CellSize * gridX) - FirstCell, -FirstCell - (CellSize * gridY), 0);
        startPosition = Entity.GetInChildren<AStartPosition>();
        setupables = FindAll<IRoomSetupable>();
        startListeners = FindAll<IRoomStartListener>();
        clearListeners = FindAll<IRoomClearListener>();
        endListeners = FindAll<IRoomEndListener>();
        finishListeners = FindAll<IRoomFinishListener>();
        return RoomSetup();
    }

    public async Task RoomSetup()
    {
        foreach (var part in setupables)
            await part.RoomSetup();
        foreach (var one in reserve)
            one.Restore();
        reserve.Clear();
        SetHeroSpeed(isFighting: false);
    }

    /// <summary>
    /// Keeps a pooled object until all parts of the room are ready, and then gives it back to its pool. So the pool has one for each part that takes it
    /// during the fight, and none has to be built then.
    /// </summary>
    public void Reserve(SceneObject one)
    {
        one.Entity.SetActive(false);
        reserve.Add(one);
    }

    public void StartRoom() => Tell(startListeners, static part => part.OnRoomStart(), isFighting: true);

    public void ClearRoom() => Tell(clearListeners, static part => part.OnRoomClear());

    public void EndRoom() => Tell(endListeners, static part => part.OnRoomEnd());

    public void FinishRoom() => Tell(finishListeners, static part => part.OnRoomFinish());

    public Vector3 GetStartPosition() => startPosition.Exists() ? startPosition.GetPosition() : GetPosition();

    private List<T> FindAll<T>()
        where T : class => Entity.GetAllInChildren<T>(includeInactive: true);

    private void Tell<T>(List<T> listeners, Action<T> tell, bool isFighting = false)
        where T : class
    {
        foreach (var listener in listeners)
        {
            if (listener is Component { IsDestroyed: true })
                continue;
            try
            {
                tell(listener);
            }
            catch (Exception exception)
            {
                // An error in one decoration must not keep the doors shut.
                Log.Error($"{listener.GetType().Name} in {Entity.Name}", exception);
            }
        }
        SetHeroSpeed(isFighting);
    }

    private void SetHeroSpeed(bool isFighting) => this.GetPlayMode()?.Player?.UseMaxMoveSpeed = !isFighting;
}
