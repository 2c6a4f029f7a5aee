using Engine.UI;
using Game.UI.Quest.Book;

namespace Game.UI.Lobby.Side;

/// <summary>Opens the quests.</summary>
public sealed class UISideMenuQuest : UIObject, ISideMenuButton
{
    public required Button button;

    protected override void Init()
    {
        base.Init();
        button.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupQuest>()?.Open();
    }

    public void SetUp() => Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Quest));
}
