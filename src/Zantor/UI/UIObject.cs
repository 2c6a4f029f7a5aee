using Engine.UI;

namespace Zantor.UI;

/// <summary>Base class of all views. Subclasses that override OnOpen or OnClose must call the base method first.</summary>
public class UIObject : SceneObject
{
    protected override FrameGroup FrameGroup => FrameGroup.Views;

    public void Open() => OnOpen();

    public void Close() => OnClose();

    protected override void Release()
    {
        Framework.GetInstance()?.GetUIManager().RemoveObject(this);
        base.Release();
    }

    protected virtual void OnOpen()
    {
        if (ControlsActivation)
            Entity.SetActive(true);
    }

    protected virtual void OnClose()
    {
        if (ControlsActivation)
            Entity.SetActive(false);
    }

    /// <summary>The canvas on the view's own entity, which pages and popups need.</summary>
    private protected Canvas FindCanvas() =>
        Entity.Get<Canvas>() ?? throw new InvalidOperationException($"{GetType().Name} has no canvas");
}
