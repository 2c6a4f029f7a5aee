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

    /// <summary>
    /// Does beforehand what only the first opening has to do: makes what it is filled with, places its words and draws their letters. The
    /// player does not see it, and nothing counts as opened.
    /// </summary>
    public async Task Prepare()
    {
        await Wait.ForTime();
        TryOut(Fill);
        await Wait.ForTime();
        TryOut(() => Runtime.Current.Interface.TryOut(Canvas));
    }

    /// <summary>Shows what there is to show: whenever it opens, and when it is prepared.</summary>
    protected virtual void Fill() { }

    protected override void OnOpen()
    {
        Entity.SetActive(false);   // so that what animates on it starts over
        base.OnOpen();
        Canvas.Enabled = true;
        OnOpenPage?.Invoke(this);
        Fill();
    }

    private void TryOut(Action show)
    {
        if (!this.Exists() || Entity.ActiveSelf)
            return;   // it has opened meanwhile
        Entity.SetActive(true);
        Canvas.Enabled = true;
        try
        {
            show();
        }
        catch (Exception error)
        {
            Log.Error($"{GetType().Name} cannot be prepared", error);
        }
        Canvas.Enabled = false;
        Entity.SetActive(false);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Canvas.Enabled = false;
        OnClosePage?.Invoke(this);
    }
}
