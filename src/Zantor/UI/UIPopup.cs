using Engine.UI;

namespace Zantor.UI;

/// <summary>A window above the pages. While it is open it lies on the back stack of the UI manager.</summary>
public class UIPopup : UIObject
{
    private Canvas? canvas;

    /// <summary>Told when it opens, not when it is opened once more; the UI manager's.</summary>
    internal Action<UIPopup>? OnOpenPopup { get; set; }

    /// <summary>Told when it closes; the UI manager's.</summary>
    internal Action<UIPopup>? OnClosePopup { get; set; }

    /// <summary>False for what must be answered: the back key leaves it alone.</summary>
    public virtual bool ClosesWithBackKey => true;

    public bool IsOpen() => Entity.ActiveInHierarchy;

    /// <summary>On while the popup counts as open.</summary>
    private Canvas Canvas => canvas ??= FindCanvas();

    protected override void Init()
    {
        Canvas.Enabled = false;
        Framework.GetInstance()?.GetUIManager().AddPopup(this);
    }

    protected override void OnStart()
    {
        if (!Canvas.Enabled)
            Entity.SetActive(false);
    }

    protected override void Release()
    {
        Framework.GetInstance()?.GetUIManager().RemovePopup(this);
        CancelTasks();
    }

    protected override void OnOpen()
    {
        Entity.SetActive(false);   // so that what animates on it starts over
        base.OnOpen();
        if (!Canvas.Enabled)
            OnOpenPopup?.Invoke(this);
        Canvas.Enabled = true;
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (Canvas.Enabled)
            OnClosePopup?.Invoke(this);
        Canvas.Enabled = false;
    }
}
