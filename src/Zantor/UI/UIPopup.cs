namespace Zantor.UI;

/// <summary>A window above the pages. While it is open it lies on the back stack of the UI manager.</summary>
public class UIPopup : UIObject
{
    private bool isShown;

    /// <summary>Told when it opens, not when it is opened once more; the UI manager's.</summary>
    internal Action<UIPopup>? OnOpenPopup { get; set; }

    /// <summary>Told when it closes; the UI manager's.</summary>
    internal Action<UIPopup>? OnClosePopup { get; set; }

    public bool IsOpen() => Entity.ActiveInHierarchy;

    protected override void Init()
    {
        isShown = false;
        Framework.GetInstance()?.GetUIManager().AddPopup(this);
    }

    protected override void OnStart()
    {
        if (!isShown)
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
        if (!isShown)
            OnOpenPopup?.Invoke(this);
        isShown = true;
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (isShown)
            OnClosePopup?.Invoke(this);
        isShown = false;
    }
}
