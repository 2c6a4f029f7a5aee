using Game.Stats;
using Game.UI.Common;

namespace Game.UI.Lobby.Entry;

/// <summary>Warns a player who is about to enter a dungeon that is too strong for him, or has nothing left to give.</summary>
internal static class EntryAdvice
{
    private const int TooStrong = 11;
    private const int AllStars = 12;

    /// <summary>Lets him in at once when there is nothing to say, or he does not want to hear it today.</summary>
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
