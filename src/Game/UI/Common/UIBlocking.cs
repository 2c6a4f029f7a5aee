using Engine.UI;

namespace Game.UI.Common;

/// <summary>Lies over the whole screen and takes all touches while something must not be disturbed.</summary>
public sealed class UIBlocking : UIObject
{
    private CanvasGroup group = null!;

    protected override void Init()
    {
        base.Init();
        group = Entity.GetOrAdd<CanvasGroup>();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    protected override void Release()
    {
        this.GetUIManager()?.RemoveObject(this);
        base.Release();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        group.Opacity = 0;
    }
}
