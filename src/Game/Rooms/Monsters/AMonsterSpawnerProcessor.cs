using Game.Play;

namespace Game.Rooms.Monsters;

/// <summary>
/// Sends the waves of a room one after the other: the next wave comes when the monsters of the one before are dead or its time is over. Until the last wave,
/// a placeholder counts as alive, so that the room is not cleared between two waves.
/// </summary>
public sealed class AMonsterSpawnerProcessor : SceneObject, IRoomSetupable, IRoomStartListener, IRoomClearListener, IRoomFinishListener
{
    public Step[] steps = [];

    private readonly Queue<Step> queue = [];
    private Step? currentStep;
    private State state;
    private Entity? placeholder;
    private double nextStepAt;   // when the next wave comes; slow motion does not lengthen the wait, but a pause of the game does

    private enum State
    {
        Stop = 0,
        Doing = 1,
    }

    private DungeonMode? Mode => this.GetMode<DungeonMode>();

    private static double Now => Runtime.Current.Clock.UnpausedTime;

    public Task RoomSetup()
    {
        StopSteps();
        foreach (var step in steps)
            queue.Enqueue(step);
        return Task.CompletedTask;
    }

    public void OnRoomStart() => StartSteps();

    public void OnRoomClear() => StopSteps();

    public void OnRoomFinish() => StopSteps();

    protected override void Tick(float deltaTime)
    {
        if (state == State.Doing)
            UpdateSteps();
    }

    protected override void Release()
    {
        DestroyPlaceholder();
        base.Release();
    }

    private void StartSteps()
    {
        state = State.Doing;
        if (queue.Count == 0)
            return;
        if (!placeholder.Exists() && Mode is { } mode)
            mode.RegisterMonsterTransform(placeholder = new Entity(nameof(AMonsterSpawnerProcessor)));
        NextStep();
    }

    private void UpdateSteps()
    {
        if (currentStep != null && (Mode?.GetLiveMonsterCount() == 1 || nextStepAt <= Now))
        {
            currentStep = null;
            NextStep();
        }
        if (currentStep != null || queue.Count > 0)
            return;
        var wasWaiting = placeholder.Exists();
        StopSteps();
        if (wasWaiting)
            Mode?.CheckRoomClear();
    }

    private void NextStep()
    {
        if (!queue.TryDequeue(out currentStep))
            return;
        if (currentStep.group.Count > 0)
            this.GetRandom().OneOf(currentStep.group).Spawn();
        nextStepAt = Now + currentStep.nextSec;
        placeholder?.SetActive(queue.Count > 0);   // inactive after the last wave: no more monsters are to come, but the room is not cleared yet
    }

    private void StopSteps()
    {
        (currentStep, state) = (null, State.Stop);
        queue.Clear();
        DestroyPlaceholder();
    }

    private void DestroyPlaceholder()
    {
        placeholder?.Destroy();
        placeholder = null;
    }

    /// <summary>A wave: several groups of monsters, of which one is chosen, and the longest time until the next wave.</summary>
    public sealed class Step
    {
        public List<AMonsterSpawnerGroup> group = [];
        public float nextSec;
    }
}
