using Engine.UI;
using Game.UI.Lobby.Idle;

namespace Game.UI.Lobby.Side;

/// <summary>Opens what the camp has gathered meanwhile.</summary>
public sealed class UISideMenuIdleDungeon : UIObject, ISideMenuButton
{
    public required Button button;
    public required Entity redDot;

    public bool IsCalling => redDot.ActiveSelf;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupIdleDungeon>()?.Open();
    }

    public void SetUp()
    {
        var isOpen = DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.IdleDungeon);
        Entity.SetActive(isOpen);
        redDot.SetActive(isOpen && DataBase.Current.GetLobby().GetIdleDungeon().HasReward());
    }
}
