using Game.UI.Battle;

namespace Game.UI.Common;

/// <summary>Explains something in a few lines while the game stands still.</summary>
public sealed class UITutorial : UIObject
{
    public required UIDialogue dialogue;

    /// <summary>Called once when the lines have been read, or at once when the player knows them.</summary>
    public Action? OnCompleted { get; set; }

    protected override void Init()
    {
        base.Init();
        this.GetUIManager()?.AddObject(this);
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

    /// <summary>Whoever shows a step also marks it as completed.</summary>
    public void ShowTutorial(int id)
    {
        if (DataBase.Current.GetTutorial().IsCompleted(id))
        {
            Complete();
            return;
        }
        Open();
        SetUp(id);
    }

    public void SetUp(int id) => Play(id).Forget();

    public bool IsTutorialShowing() => Entity.ActiveInHierarchy;

    private async Task Play(int id)
    {
        foreach (var line in TutorialQueries.GetTutorialSteps(GetFramework().GetTableStore(), id).ToList())
        {
            dialogue.SetUp(line);
            await Wait.Until(() => dialogue.Confirmed, GetCancellationToken());
        }
        Close();
        Complete();
    }

    // The callback may well show the next tutorial and wait for that.
    private void Complete()
    {
        var completed = OnCompleted;
        OnCompleted = null;
        completed?.Invoke();
    }

    private void Hold(bool isHeld)
    {
        if (this.GetGameCamera() is { } camera)
            camera.hold = isHeld;
        if (this.GetPlayer() is { } hero)
            hero.NoDamage = isHeld;
        if (isHeld)
            this.GetUIManager()?.FindPage<UIPageDungeon>()?.Joystick.Stop();
    }
}
