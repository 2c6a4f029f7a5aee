using Game.Fights.Characters;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>Floats over something in the scene and tells what can be done there.</summary>
public abstract class UIBubble : UIObject
{
    private ABone? targetBone;
    private Pace check;

    /// <summary>How long the marks may lag behind what the player has.</summary>
    protected virtual float CheckSec => 3;

    public void SetUp(ABone target)
    {
        targetBone = target;
        Refresh();
    }

    protected virtual void Refresh() => check.Hurry();

    /// <summary>Shows what can be done.</summary>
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
