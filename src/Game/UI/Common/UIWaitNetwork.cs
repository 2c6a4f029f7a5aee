namespace Game.UI.Common;

/// <summary>Covers the screen while a purchase or an advertisement runs.</summary>
[InLobby, InRun]
public sealed class UIWaitNetwork : UIObject
{
    public required Spinner spinner;

    protected override void Init()
    {
        this.GetInApp()?.AddWaitingListener(OnWaiting);
        this.GetInApp()?.Failed += TellFailure;
        if (this.GetAdService() is { } ads)
            ads.OnWaiting += OnWaiting;
        ViewOrder.Raise(this, ViewOrder.Waiting);
        Close();
    }

    protected override void Release()
    {
        base.Release();
        this.GetInApp()?.RemoveWaitingListener(OnWaiting);
        this.GetInApp()?.Failed -= TellFailure;
        if (this.GetAdService() is { } ads)
            ads.OnWaiting -= OnWaiting;
    }

    public void OnWaiting(bool waiting)
    {
        if (waiting)
            Open();
        else
            Close();
    }

    private void TellFailure() => this.GetUIManager().FindPopup<UIPopupMessageBox>()?.ShowConfirm("IAP Error", null);
}
