using System.Numerics;
using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Pages;
using Game.UI.Quest.Beginner;
using Game.UI.Quest.Book;

namespace AutoPlayer;

/// <summary>Claims the rewards of quests, in the list and in the plan for the first days.</summary>
internal sealed class QuestSeeker(Runtime runtime) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "takes rewards";

    public bool HasWork => DataBase.HasLoaded && (HasQuest || HasPage);

    public Vector2? FindStep() => Framework.GetInstance().GetUIManager().GetTopPopup() switch
    {
        UIPopupQuest popup => FindReward(popup, HasQuest),
        UIPopupBeginnerQuest popup => FindReward(popup, HasPage),
        null when HasWork && Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() is PageWorldMap { IsMoving: false } =>
            views.Find(HasQuest ? "UISideMenuQuest" : "UISideMenuBeginnerQuest"),
        _ => null,
    };

    private static OperationRankDataWrapper Rank => DataBase.Current.GetOperationRank();

    private static bool HasQuest => Rank.IsUnlocked(OperationRankUnlock.Quest) && WaitingRewards.HasAny();

    private static bool HasPage => Rank.IsUnlocked(OperationRankUnlock.BeginnerQuest) && WaitingRewards.HasBeginnerQuest();

    private Vector2? FindReward(UIPopup popup, bool hasMore)
    {
        if (!hasMore)
            return views.FindClose(popup.Entity);
        if (views.Find("rewardButton") is { } reward)
            return reward;
        foreach (var step in popup.Entity.GetAllInChildren<UIContentsReward>())
        {
            if (step.redDot.ActiveInHierarchy && views.PlaceOf(step.button) is { } place)
                return place;
        }
        foreach (var tab in popup.Entity.GetAllInChildren<UITab>())
        {
            if (tab is UIQuestTab { redDot.ActiveSelf: true } or UIBeginnerQuestDayTab { redDot.ActiveSelf: true } && tab.Entity.Get<Toggle>() is { IsOn: false } other)
                return views.PlaceOf(other);
        }
        return views.FindClose(popup.Entity);
    }
}
