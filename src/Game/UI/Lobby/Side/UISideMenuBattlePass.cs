using Engine.UI;
using Game.UI.Store.Pass;

namespace Game.UI.Lobby.Side;

/// <summary>Opens the pass of the season.</summary>
public sealed class UISideMenuBattlePass : UIObject, ISideMenuButton
{
    public required Button button;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupBattlePass>()?.Open();
    }

    public void SetUp() => Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.BattlePass));
}
