using Engine.UI;

namespace Zantor.UI;

/// <summary>A window above the pages. While it is open it is on the back stack of the UI manager.</summary>
public class UIPopup : UIObject
{
    private Canvas? canvas;

    /// <summary>Called when the popup opens, but not when it is already open; set by the UI manager.</summary>
    internal Action<UIPopup>? OnOpenPopup { get; set; }

    /// <summary>Called when the popup closes; set by the UI manager.</summary>
    internal Action<UIPopup>? OnClosePopup { get; set; }

    /// <summary>False for a popup that the player has to answer, so that the back key does not close it.</summary>
    public virtual bool ClosesWithBackKey => true;

    public bool IsOpen() => Entity.ActiveInHierarchy;

    /// <summary>Enabled while the popup is open.</summary>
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
        Entity.SetActive(false);   // switched off here and on again by the last line, so that animations on the popup start again
        if (!Canvas.Enabled)
            OnOpenPopup?.Invoke(this);
        Canvas.Enabled = true;   // before the popup is switched on, as its parts may open other views then, which have to lie above it
        base.OnOpen();
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (Canvas.Enabled)
            OnClosePopup?.Invoke(this);
        Canvas.Enabled = false;
    }
}
