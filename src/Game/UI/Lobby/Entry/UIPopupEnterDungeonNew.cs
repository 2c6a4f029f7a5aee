using Engine.UI;

namespace Game.UI.Lobby.Entry;

/// <summary>The door to a dungeon of the first world, with its stars and how hard it will be.</summary>
[InLobby]
public sealed class UIPopupEnterDungeonNew : UIPopupEnter
{
    public required UIDungeonAchievement dungeonAchievement;
    public required UIDungeonCombatRate combatRate;
    public required Button btnCombatInfo;

    protected override void Init()
    {
        base.Init();
        btnCombatInfo.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupCombatRateDungeon>()?.OpenFor(DungeonId);
    }

    public override void SetUp(int dungeonId)
    {
        base.SetUp(dungeonId);
        dungeonAchievement.SetUp(dungeonId);
        combatRate.SetUp(dungeonId);
    }

    protected override void Advise(Action enter) => EntryAdvice.Give(this, DungeonId, enter);
}
