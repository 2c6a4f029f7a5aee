using Engine.UI;

namespace Game.UI.Lobby.Entry;

/// <summary>The popup from which the player enters a dungeon of the first world. It also shows the dungeon's stars.</summary>
[InLobby]
public sealed class UIPopupEnterDungeonNew : UIPopupEnter
{
    public required UIDungeonAchievement dungeonAchievement;
    public required Button btnCombatInfo;

    protected override void Init()
    {
        base.Init();
        btnCombatInfo.Clicked += () => this.GetUIManager().FindPopup<UIPopupCombatRateDungeon>()?.OpenFor(DungeonId);
    }

    public override void SetUp(int dungeonId)
    {
        base.SetUp(dungeonId);
        dungeonAchievement.SetUp(dungeonId);
    }

    protected override void Advise(Action enter) => EntryAdvice.Give(this, DungeonId, enter);
}
