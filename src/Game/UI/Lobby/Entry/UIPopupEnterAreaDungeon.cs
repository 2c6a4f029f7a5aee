namespace Game.UI.Lobby.Entry;

/// <summary>The popup from which the player enters a dungeon of the second world.</summary>
[InLobby]
public sealed class UIPopupEnterAreaDungeon : UIPopupEnter
{
    public required UIDungeonCombatRate combatRate;

    public override void SetUp(int dungeonId)
    {
        base.SetUp(dungeonId);
        combatRate.SetUp(dungeonId);
    }
}
