using Game.UI.Lobby.Idle;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry for the idle dungeon, which collects loot by itself.</summary>
public sealed class UISideMenuIdleDungeon : UISideMenuEntry<UIPopupIdleDungeon>
{
    public required Entity redDot;

    public override bool IsCalling => redDot.ActiveSelf;

    protected override OperationRankUnlock Unlock => OperationRankUnlock.IdleDungeon;

    protected override void Init()
    {
        base.Init();
        Entity.Add(new ClockWatch(Look, everySec: 3));
    }

    public override void SetUp()
    {
        base.SetUp();
        Look();
    }

    private void Look() => redDot.SetActive(DataBase.Current.GetLobby().GetIdleDungeon().HasReward());
}
