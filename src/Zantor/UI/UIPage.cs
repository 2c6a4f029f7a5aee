using Engine.UI;

namespace Zantor.UI;

/// <summary>A full-screen view. Only one page is open at a time: opening another closes it.</summary>
public class UIPage : UIObject
{
    private Canvas? canvas;

    /// <summary>Called by each opening; set by the UI manager.</summary>
    internal Action<UIPage>? OnOpenPage { get; set; }

    /// <summary>Called by each closing; set by the UI manager.</summary>
    internal Action<UIPage>? OnClosePage { get; set; }

    /// <summary>Enabled while the page is open.</summary>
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
    /// Does the slow work of the first opening in advance: fills the page, arranges it and draws its letters. The page does not become
    /// visible or count as opened.
    /// </summary>
    public async Task Prepare()
    {
        await Wait.ForTime();
        TryOut(Fill);
        await Wait.ForTime();
        TryOut(() => Runtime.Current.Interface.TryOut(Canvas));
    }

    /// <summary>Shows the current state. Called at each opening, and when the page is prepared.</summary>
    protected virtual void Fill() { }

    protected override void OnOpen()
    {
        Entity.SetActive(false);   // switched off and on again by the next line, so that animations on the page start again
        base.OnOpen();
        Canvas.Enabled = true;
        OnOpenPage?.Invoke(this);
        Fill();
    }

    private void TryOut(Action show)
    {
        if (!this.Exists() || Entity.ActiveSelf)
            return;   // the page was opened while it waited to be prepared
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
