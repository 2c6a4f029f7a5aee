using System.Globalization;
using Engine.UI;
using Game.Stats;

namespace Game.UI.Lobby.Entry;

/// <summary>Compares the player's combat rate (strength) with the one that a dungeon expects.</summary>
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

/// <summary>A text for one of the five possible results of the comparison. Only the text that applies is shown.</summary>
public sealed class UIDungeonCombatRateElement : UIObject
{
    public CombatDifficult difficult;
    public required Text combatRate;
    public required Text recommendedRate;
    public required Entity need;   // the recommended combat rate and the line beside it

    public void SetUp(CombatDifficult rated, int rate, int recommended)
    {
        Entity.SetActive(rated == difficult);
        combatRate.Content = rate.ToString(CultureInfo.InvariantCulture);
        need.SetActive(recommended > 0);
        recommendedRate.Content = recommended.ToString(CultureInfo.InvariantCulture);
    }
}
