using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Lobby.Entry;

/// <summary>The door to a dungeon of the first world, with its stars and how hard it will be.</summary>
public sealed class UIPopupEnterDungeonNew : UIPopupEnter
{
    public required UIDungeonAchievement dungeonAchievement;
    public required UIDungeonCombatRate combatRate;
    public required Button btnCombatInfo;

    protected override void Init()
    {
        base.Init();
        btnCombatInfo.Clicked += () => NotOpenYet.Tell(this);
    }

    public override void SetUp(int dungeonId)
    {
        base.SetUp(dungeonId);
        dungeonAchievement.SetUp(dungeonId);
        combatRate.SetUp(dungeonId);
    }
}
