using Game.Play;
using Game.UI.Common;

namespace Game.UI.Start;

/// <summary>
/// Two saves of one player, this device's and the cloud's, were both played. He holds the one to keep; the game stands
/// still until he has.
/// </summary>
[InLobby, InRun]
public sealed class UIPopupConflictData : UIPopup
{
    public required UISimpleUserData uiLocalData;
    public required UISimpleUserData uiCloudData;

    private SimpleUserData? localSummary;
    private SimpleUserData? cloudSummary;
    private Action? onLocal;
    private Action? onCloud;
    private TaskCompletionSource<bool>? pending;
    private IDisposable? hold;

    public override bool ClosesWithBackKey => false;

    protected override void Init()
    {
        base.Init();
        ViewOrder.Raise(this, ViewOrder.System);   // whatever opens meanwhile waits for the answer
        uiLocalData.OnSelected += () => Choose(local: true);
        uiCloudData.OnSelected += () => Choose(local: false);
        this.GetPlayMode()?.SavesDiffer += Open;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        uiLocalData.SetUp(localSummary ?? DataBase.Current.GetLocalSummary());
        uiCloudData.SetUp(cloudSummary ?? DataBase.Current.GetCloudSummary());
        hold?.Dispose();
        hold = Runtime.Current.Clock.Hold();
    }

    // Time must not stand still when the popup goes with its scene; the question comes again with the next one.
    protected override void Release()
    {
        hold?.Dispose();
        base.Release();
    }

    /// <summary>Lets the player choose between any two saves; true for the local one. An action of the caller closes the popup itself.</summary>
    public Task<bool> ShowConflict(SimpleUserData local, SimpleUserData cloud, Action? whenLocal, Action? whenCloud)
    {
        pending?.TrySetResult(true);
        (localSummary, cloudSummary, onLocal, onCloud) = (local, cloud, whenLocal, whenCloud);
        var choice = pending = new TaskCompletionSource<bool>();
        Open();
        return choice.Task;
    }

    public void Choose(bool local)
    {
        var (action, choice) = (local ? onLocal : onCloud, pending);
        (onLocal, onCloud, pending, localSummary, cloudSummary) = (null, null, null, null, null);
        try
        {
            if (action != null)
                action();
            else if (local)
                KeepLocal();
            else
                TakeCloud();
        }
        finally
        {
            hold?.Dispose();
        }
        choice?.TrySetResult(local);
    }

    private void KeepLocal()
    {
        DataBase.Current.KeepLocalSave();
        Close();
    }

    private void TakeCloud()
    {
        DataBase.Current.AdoptCloudSave();
        Close();   // it would stand above the picture of loading
        this.GetGameFramework()?.GotoTitle();
    }
}
