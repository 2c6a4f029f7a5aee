namespace Game.UI.Battle.Quests;

/// <summary>Shows for a moment how a timed quest has ended.</summary>
public abstract class UIDynamicQuestNotice : UIObject
{
    private const float ShownSec = 1.5f;

    private float shown;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        shown = 0;
    }

    protected override void Tick(float deltaTime)
    {
        shown += deltaTime;
        if (shown >= ShownSec)
            Close();
    }
}
