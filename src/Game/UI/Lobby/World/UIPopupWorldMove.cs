using Engine.UI;
using Game.UI.Gear.Stats;
using Game.UI.Lobby.Entry;

namespace Game.UI.Lobby.World;

/// <summary>Shows a dungeon to which the hero would have to fly first: its stars, its difficulty, and a button that starts the flight.</summary>
[InLobby]
public sealed class UIPopupWorldMove : UIPopup
{
    public required Text titleText;
    public required UIDungeonAchievement dungeonAchievement;
    public required UIDungeonCombatRate combatRate;
    public required Button btnCombatRate;
    public required Button btnCombatRateDungeon;
    public required UIWorldMapMove worldMapMove;

    private int dungeonId;

    /// <summary>Raised when the player starts the flight, with the id of the dungeon.</summary>
    public event Action<int>? OnMove;

    protected override void Init()
    {
        base.Init();
        btnCombatRate.Clicked += () => this.GetUIManager().FindPopup<UIPopupCombatRate>()?.Open();
        btnCombatRateDungeon.Clicked += () => this.GetUIManager().FindPopup<UIPopupCombatRateDungeon>()?.OpenFor(dungeonId);
        worldMapMove.OnMove += id =>
        {
            OnMove?.Invoke(id);
            Close();
        };
    }

    public void SetUp(int id)
    {
        dungeonId = id;
        titleText.Content = RowText.GetDungeonFullName(id);
        dungeonAchievement.SetUp(id);
        combatRate.SetUp(id);
        worldMapMove.SetUp(id);
    }
}
