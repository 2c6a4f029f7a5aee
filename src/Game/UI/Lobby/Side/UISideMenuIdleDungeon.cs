using Game.UI.Lobby.Idle;

namespace Game.UI.Lobby.Side;

/// <summary>Opens what the camp has gathered meanwhile.</summary>
public sealed class UISideMenuIdleDungeon : UISideMenuEntry<UIPopupIdleDungeon>
{
    public required Entity redDot;

    private Pace check;

    public override bool IsCalling => redDot.ActiveSelf;

    protected override OperationRankUnlock Unlock => OperationRankUnlock.IdleDungeon;

    protected override void Tick(float deltaTime)
    {
        if (DataBase.HasLoaded && check.IsDue(everySec: 3))
            redDot.SetActive(DataBase.Current.GetLobby().GetIdleDungeon().HasReward());
    }

    public override void SetUp()
    {
        base.SetUp();
        check.Hurry();
    }
}
