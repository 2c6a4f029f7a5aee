using Game.Play;
using Game.UI.Common;

namespace Game.UI.Start;

/// <summary>
/// Asks which of two saves to keep, when the player has played both on this device and with the save in the cloud. The
/// player chooses by holding a button down. The game stands still until then.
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
        ViewOrder.Raise(this, ViewOrder.System);   // above all other views, which have to wait for the answer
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

    // Ends the pause of the game if the popup is removed together with its scene. The next scene asks again.
    protected override void Release()
    {
        hold?.Dispose();
        base.Release();
    }

    /// <summary>
    /// Lets the player choose between two saves. Returns true for the local one, false for the one in the cloud. If the caller passes actions, these have to
    /// close the popup.
    /// </summary>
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
        Close();   // otherwise the popup would cover the loading view
        this.GetGameFramework()?.GotoTitle();
    }
}
