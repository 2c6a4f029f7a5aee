namespace Game.UI.Battle;

/// <summary>Hands over the first companion gun.</summary>
[InLobby, InRun]
public sealed class UIPopupRewardPistol : UIPopup
{
    /// <summary>For the next closing only.</summary>
    public event Action? onClose;

    protected override void OnClose()
    {
        base.OnClose();
        var closed = onClose;
        onClose = null;
        closed?.Invoke();
    }
}
