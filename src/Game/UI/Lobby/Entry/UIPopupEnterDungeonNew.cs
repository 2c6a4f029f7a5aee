using Engine.UI;
using Game.Stats;
using Game.UI.Lobby.Growth;

namespace Game.UI.Lobby.Entry;

/// <summary>
/// The popup from which the player enters a dungeon of the first world. It shows the dungeon's stars and difficulty, and what would make the hero stronger.
/// </summary>
[InLobby]
public sealed class UIPopupEnterDungeonNew : UIPopupEnter
{
    public required UIDungeonAchievement dungeonAchievement;
    public required UIDungeonCombatRate combatRate;
    public required Button btnCombatInfo;
    public required UIGrowthStep growthStep;

    protected override void Init()
    {
        base.Init();
        btnCombatInfo.Clicked += () => this.GetUIManager().FindPopup<UIPopupCombatRateDungeon>()?.OpenFor(DungeonId);
        CombatRate.OnChangeHandler += OnCombatRateChanged;
    }

    protected override void Release()
    {
        CombatRate.OnChangeHandler -= OnCombatRateChanged;
        base.Release();
    }

    public override void SetUp(int dungeonId)
    {
        base.SetUp(dungeonId);
        dungeonAchievement.SetUp(dungeonId);
        combatRate.SetUp(dungeonId);
        growthStep.SetUp(goLock.ActiveSelf ? 0 : dungeonId);
    }

    // Updates the difficulty, as the player may have become stronger in another popup.
    private void OnCombatRateChanged(int before, int now)
    {
        if (IsOpen())
            combatRate.SetUp(DungeonId);
    }

    protected override void Advise(Action enter) => EntryAdvice.Give(this, DungeonId, enter);
}
