using Engine.UI;

namespace Zantor.UI;

/// <summary>A full-screen view. One is current at a time: opening another closes it.</summary>
public class UIPage : UIObject
{
    private Canvas? canvas;

    /// <summary>Told at the end of every open; the UI manager's.</summary>
    internal Action<UIPage>? OnOpenPage { get; set; }

    /// <summary>Told at the end of every close; the UI manager's.</summary>
    internal Action<UIPage>? OnClosePage { get; set; }

    /// <summary>On while the page is open.</summary>
    private Canvas Canvas => canvas ??= FindCanvas();

    protected override void Init()
    {
        Canvas.Enabled = false;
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
        Canvas.Enabled = true;
        OnOpenPage?.Invoke(this);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Canvas.Enabled = false;
        OnClosePage?.Invoke(this);
    }
}
