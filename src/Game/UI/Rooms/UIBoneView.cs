using Game.Characters;

namespace Game.UI.Rooms;

/// <summary>A view that floats over a place in the room while it is open, such as the button above a goal.</summary>
public abstract class UIBoneView : UIObject
{
    private ABone? target;

    public void SetUp(ABone bone) => target = bone;

    protected override void OnOpen()
    {
        base.OnOpen();
        Follow();
    }

    protected override void Tick(float deltaTime) => Follow();

    /// <summary>Runs a callback that counts for one press only.</summary>
    protected static void CallOnce(ref Action? callback)
    {
        var once = callback;
        callback = null;
        once?.Invoke();
    }

    private void Follow()
    {
        if (target.Exists())
            Transform.Position = target.GetScreenPosition();
    }
}
