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
        btnCombatInfo.Clicked += ShowCombatRate;
    }

    public override void SetUp(int dungeonId)
    {
        base.SetUp(dungeonId);
        dungeonAchievement.SetUp(dungeonId);
        combatRate.SetUp(dungeonId);
    }

    protected override void Advise(Action enter) => EntryAdvice.Give(this, DungeonId, enter);

    private void ShowCombatRate()
    {
        if (this.GetUIManager()?.FindPopup<UIPopupCombatRateDungeon>() is not { } popup)
            return;
        popup.Open();
        popup.SetUp(DungeonId);
    }
}
