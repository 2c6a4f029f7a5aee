using Game.Fights;
using Game.Play;
using Game.UI.Rooms;

namespace Game.Rooms.Timing;

/// <summary>Limits the time of a fight, and checks regularly whether all monsters are dead. Every fight has one.</summary>
public sealed class ATimer : SceneObject, IRoomSetupable, IRoomStartListener, IRoomClearListener, IRoomEndListener
{
    private const float FirstCheckSec = 1.5f;   // when monsters are counted first; by then all have been registered
    private const float CheckSec = 0.1f;

    public bool isInfinite;
    public float time = 60;

    private double endTime;
    private double nextClearCheck;
    private bool isRunning;

    private UITimer? View => this.GetUIManager().FindObject<UITimer>();

    private static double Now => Runtime.Current.Clock.GameTime;

    public Task RoomSetup()
    {
        isRunning = false;
        if (this.GetPlayer()?.Stats is { } stats)
            time += stats.GetRelicValue(RelicActionType.IncreaseTime) + stats.GetFortuneValue(FortuneActionType.IncreaseTime);
        time -= DataBase.Current.GetDungeon().GetTrialRisk(TrialType.INT);
        return Task.CompletedTask;
    }

    public void OnRoomStart()
    {
        (endTime, nextClearCheck, isRunning) = (Now + time, Now + FirstCheckSec, true);
        if (!isInfinite)
            View?.Open();
    }

    public void OnRoomClear() => Stop();

    public void OnRoomEnd() => Stop();

    protected override void Tick(float deltaTime)
    {
        if (!isRunning || this.GetPlayer() is not { } hero)
            return;
        if (hero.IsDead())
        {
            endTime += deltaTime;   // the time limit does not go on until the hero is revived
            return;
        }
        var mode = this.GetMode<DungeonMode>();
        if (mode?.IsOver == true)
        {
            Stop();
            return;
        }
        if (mode?.IsFightWon == true)
            endTime += deltaTime;
        View?.SetTime((float)(endTime - Now), time);
        if (!isInfinite && endTime < Now)
        {
            isRunning = false;
            mode?.TimeOver();
        }
        else if (nextClearCheck < Now)
        {
            nextClearCheck = Now + CheckSec;
            mode?.CheckRoomClear();
        }
    }

    private void Stop()
    {
        isRunning = false;
        View?.Close();
    }
}
