using Game.Fights.Characters;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>A bubble above a place or person in the camp, which tells what can be done there.</summary>
public abstract class UIBubble : UIObject
{
    private ABone? targetBone;
    private Pace check;

    /// <summary>How many seconds pass until the bubble is updated again.</summary>
    protected virtual float CheckSec => 3;

    public void SetUp(ABone target)
    {
        targetBone = target;
        Refresh();
    }

    protected virtual void Refresh() => check.Hurry();

    /// <summary>Updates what the bubble shows. Called every few seconds.</summary>
    protected virtual void Check() { }

    protected override void Tick(float deltaTime)
    {
        if (!targetBone.Exists())
            return;
        if (check.IsDue(CheckSec))
            Check();
        Transform.Position = targetBone.GetScreenPosition();
    }
}
