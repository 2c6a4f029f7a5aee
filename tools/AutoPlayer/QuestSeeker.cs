/*
 * Turns waiting rewards into single taps: each call of FindStep looks at the popup on top and
 * returns the next place to tap. From the map it opens the quest list, or the beginner plan when
 * the list has nothing to claim. FindReward then works through the open popup, and null leaves the
 * turn to the next errand.
 */
using System.Numerics;
using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Quest.Beginner;
using Game.UI.Quest.Book;

namespace AutoPlayer;

/// <summary>Claims the rewards of quests, in the list and in the plan for the first days.</summary>
internal sealed class QuestSeeker : Errand
{
    public override string Name => "takes rewards";

    public override bool HasWork => DataBase.HasLoaded && (HasQuest || HasPage);

    public override Vector2? FindStep() => Manager.GetTopPopup() switch
    {
        UIPopupQuest popup => FindReward(popup, HasQuest),
        UIPopupBeginnerQuest popup => FindReward(popup, HasPage),
        null when HasWork && IsOnMap => Views.Find(HasQuest ? "UISideMenuQuest" : "UISideMenuBeginnerQuest"),
        _ => null,
    };

    private static OperationRankDataWrapper Rank => Data.GetOperationRank();

    private static bool HasQuest => Rank.IsUnlocked(OperationRankUnlock.Quest) && WaitingRewards.HasAny();

    private static bool HasPage => Rank.IsUnlocked(OperationRankUnlock.BeginnerQuest) && WaitingRewards.HasBeginnerQuest();

    private Vector2? FindReward(UIPopup popup, bool hasMore)
    {
        // The caller works out hasMore anew at each step, so the popup closes as soon as its last
        // reward is taken.
        if (!hasMore)
            return Views.FindClose(popup.Entity);
        if (Views.Find("rewardButton") is { } reward)
            return reward;
        foreach (var step in popup.Entity.GetAllInChildren<UIContentsReward>())
        {
            if (step.redDot.ActiveInHierarchy && Views.PlaceOf(step.button) is { } place)
                return place;
        }
        // Only a tab with a red dot that is not open yet leads on; without one the popup closes.
        foreach (var tab in popup.Entity.GetAllInChildren<UITab>())
        {
            if (tab is UIQuestTab { redDot.ActiveSelf: true } or UIBeginnerQuestDayTab { redDot.ActiveSelf: true } && tab.Entity.Get<Toggle>() is { IsOn: false } other)
                return Views.PlaceOf(other);
        }
        return Views.FindClose(popup.Entity);
    }
}
