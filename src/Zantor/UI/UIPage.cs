namespace Zantor.UI;

/// <summary>A full-screen view. One is current at a time: opening another closes it.</summary>
public class UIPage : UIObject
{
    /// <summary>Told at the end of every open; the UI manager's.</summary>
    internal Action<UIPage>? OnOpenPage { get; set; }

    /// <summary>Told at the end of every close; the UI manager's.</summary>
    internal Action<UIPage>? OnClosePage { get; set; }

    protected override void Init()
    {
        Framework.GetInstance()?.GetUIManager().AddPage(this);
        Entity.SetActive(false);
    }

    protected override void Release()
    {
        Framework.GetInstance()?.GetUIManager().RemovePage(this);
        CancelTasks();
    }

    protected override void OnOpen()
    {
        Entity.SetActive(false);   // so that what animates on it starts over
        base.OnOpen();
        OnOpenPage?.Invoke(this);
    }

    protected override void OnClose()
    {
        base.OnClose();
        OnClosePage?.Invoke(this);
    }
}
