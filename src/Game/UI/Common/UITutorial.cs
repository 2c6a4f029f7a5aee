using Game.Cameras;
using Game.Fights;
using Game.Fights.Characters;
using Game.Play;

namespace Game.UI.Common;

/// <summary>Explains something in a few lines, while the player cannot steer the hero.</summary>
[InLobby, InRun]
public sealed class UITutorial : UIObject
{
    public required UIDialogue dialogue;

    private readonly Queue<(int Id, bool IsForResult, Action? Completed)> waiting = [];
    private bool isPlaying;

    private bool IsRunOver => this.GetMode<DungeonMode>()?.IsOver == true;

    /// <summary>Raised once, when the player has read the tutorial that is asked for next. If it was read before, raised at once.</summary>
    public event Action? OnCompleted;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Hold(true);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Hold(false);
    }

    /// <summary>Shows a step of the tutorial, unless the player has completed it. The caller has to mark it as completed.</summary>
    public void ShowTutorial(int id)
    {
        if (DataBase.Current.GetTutorial().IsCompleted(id))
            Once.Call(ref OnCompleted);
        else
            SetUp(id);
    }

    /// <summary>Shows a step of the tutorial. The task ends when the player has read its lines.</summary>
    public async Task Read(int id)
    {
        var isRead = false;
        OnCompleted += () => isRead = true;   // has to be set first, because the next call raises the event at once if the player knows the step
        ShowTutorial(id);
        await Wait.Until(() => isRead, GetCancellationToken());
    }

    /// <summary>Shows a step of the tutorial as soon as the player has read the steps that were asked for before.</summary>
    public void SetUp(int id)
    {
        waiting.Enqueue((id, IsRunOver, Once.Take(ref OnCompleted)));
        if (!isPlaying)
            Play().Forget();
    }

    public bool IsTutorialShowing() => Entity.ActiveInHierarchy;

    private async Task Play()
    {
        isPlaying = true;
        try
        {
            while (waiting.TryDequeue(out var step))
            {
                if (TutorialQueries.GetTutorialSteps(this.GetTableStore(), step.Id).ToList() is { Count: > 0 } lines)
                {
                    await WaitForFreeHands();
                    await Say(step.Id, lines, step.IsForResult);
                }
                Guide.ShowGuides(step.Id);
                step.Completed?.Invoke();   // tells the caller that this step is over; the caller may ask for the next one here
                if (waiting.Count == 0)
                    Once.Call(ref OnCompleted);   // tells listeners that were added after the step was asked for that it is over
            }
        }
        finally
        {
            isPlaying = false;
        }
    }

    // Shows the lines of a step. Lessons about the rooms of a run are dropped when the result of the run is shown.
    private async Task Say(int id, List<RowTutorial> lines, bool isForResult)
    {
        if (IsOutdated())
        {
            DataBase.Current.GetTutorial().Uncomplete(id);   // not read, so the player gets the lesson in another run
            return;
        }
        Open();
        foreach (var line in lines)
        {
            dialogue.SetUp(line);
            await Wait.Until(() => dialogue.Confirmed || !Entity.ActiveSelf || IsOutdated(), GetCancellationToken());
        }
        Close();

        bool IsOutdated() => IsRunOver && !isForResult;
    }

    /// <summary>
    /// Waits until there is no fight and no loot is flying to the hero. After a fight it waits a little longer, as the next one may begin at once.
    /// </summary>
    private async Task WaitForFreeHands()
    {
        const float BreathSec = 1.5f;
        if (this.GetMode<DungeonMode>() is not { } run)
            return;
        while (IsFighting() || run.HasAcquireItems())
        {
            if (IsFighting())
            {
                await Wait.Until(() => !IsFighting(), GetCancellationToken());
                if (!run.IsOver)
                    await Wait.Seconds(BreathSec, GetCancellationToken());
            }
            await Wait.Until(() => !run.HasAcquireItems(), GetCancellationToken());
        }

        bool IsFighting() => !run.IsOver && run.GetRoomState() == RoomState.Start;
    }

    private void Hold(bool isHeld)
    {
        if (this.GetGameCamera() is { } camera)
            camera.hold = isHeld;
        if (this.GetPlayer() is { } hero)
            hero.IsListening = isHeld;
        if (isHeld)
            this.GetUIManager().FindIfThere<UIJoystick>()?.Stop();
    }
}
