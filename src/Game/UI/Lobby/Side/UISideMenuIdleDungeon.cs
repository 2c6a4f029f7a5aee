using Engine.UI;
using Game.UI.Lobby.Idle;

namespace Game.UI.Lobby.Side;

/// <summary>Opens what the camp has gathered meanwhile.</summary>
public sealed class UISideMenuIdleDungeon : UIObject, ISideMenuButton
{
    public required Button button;
    public required Entity redDot;

    private Pace check;

    public bool IsCalling => redDot.ActiveSelf;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupIdleDungeon>()?.Open();
    }

    protected override void Tick(float deltaTime)
    {
        if (DataBase.HasLoaded && check.IsDue(everySec: 3))
            redDot.SetActive(DataBase.Current.GetLobby().GetIdleDungeon().HasReward());
    }

    public void SetUp()
    {
        Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.IdleDungeon));
        check.Hurry();
    }
}
