using System.Globalization;
using Engine.UI;
using Game.Stats;

namespace Game.UI.Lobby.Entry;

/// <summary>How the player's strength compares with what a dungeon asks for.</summary>
public sealed class UIDungeonCombatRate : UIObject
{
    public List<UIDungeonCombatRateElement> elements = [];

    public void SetUp(int dungeonId)
    {
        var row = DataBase.Current.Tables.FindDungeonCombat(dungeonId);
        var rate = this.GetCombatRate()?.CurrentCombatRate ?? 0;
        foreach (var element in elements)
            element.SetUp(row.GetCombatDifficult(rate), rate, row.RecommendCombat);
    }
}

/// <summary>One answer of five; the right one shows.</summary>
public sealed class UIDungeonCombatRateElement : UIObject
{
    public CombatDifficult difficult;
    public required Text combatRate;
    public required Text recommendedRate;
    public required Entity need;   // with its stroke

    public void SetUp(CombatDifficult rated, int rate, int recommended)
    {
        Entity.SetActive(rated == difficult);
        combatRate.Content = rate.ToString(CultureInfo.InvariantCulture);
        need.SetActive(recommended > 0);
        recommendedRate.Content = recommended.ToString(CultureInfo.InvariantCulture);
    }
}
