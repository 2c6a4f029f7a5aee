using Game.Stats;
using Game.UI.Common;

namespace Game.UI.Lobby.Entry;

/// <summary>Warns a player who is about to enter a dungeon that is too strong, or in which all stars were won already.</summary>
internal static class EntryAdvice
{
    private const int TooStrong = 11;
    private const int AllStars = 12;

    /// <summary>
    /// Shows the warning and enters if the player still wants to. Enters at once if there is nothing to warn about, or if the player has switched the warning
    /// off for today.
    /// </summary>
    public static void Give(UIObject view, int dungeonId, Action enter)
    {
        var data = DataBase.Current;
        var difficulty = data.Tables.FindDungeonCombat(dungeonId).GetCombatDifficult(view.GetCombatRate()?.CurrentCombatRate ?? 0);
        var guideId = difficulty == CombatDifficult.VeryHard ? TooStrong
            : data.GetWorldMap().GetDungeonStar(dungeonId).GetStarCount() == DungeonStarDataWrapper.MostStars ? AllStars
            : 0;
        if (guideId == 0 || view.GetUIManager().FindPopup<UIGrowthGuide>() is not { } guide)
        {
            enter();
            return;
        }
        guide.GrowthGuide(guideId, goesIn =>
        {
            if (goesIn)
                enter();
        }, skipIsOk: true);
    }
}
