using System.Numerics;
using Game.Sound;
using Game.UI.Items;

namespace Game.UI.Quest;

internal static class QuestRewards
{
    public static void ShowReward(this UIItem cell, int questId) => cell.ShowDrop(DataBase.Current.Tables.FindQuest(questId).Reward);

    /// <summary>Plays the sound for a finished quest or for one that has failed.</summary>
    public static void Ring(this UIObject view, bool isDone) =>
        view.GetSoundManager()?.PlayCue(nameof(QuestRewards), isDone ? "done" : "failed");

    /// <summary>Shows how rewards fly into the player's bag.</summary>
    /// <param name="view">the view that gives the rewards</param>
    /// <param name="drops">the rewards</param>
    /// <param name="from">the place where the rewards were shown</param>
    public static void PlayReward(this UIObject view, IEnumerable<Drop> drops, Vector3 from)
    {
        view.Ring(isDone: true);
        foreach (var drop in drops)
            view.GetUIManager().FindObject<UIAcquireItem>()?.Play(from, drop.Id, Math.Min(drop.Amount, drop.RewardSplit));
    }

    /// <summary>Shows how the rewards of several steps of a progress bar, claimed together, fly into the player's bag.</summary>
    public static void PlaySteps(this UIObject view, Dictionary<int, List<Drop>>? claimed, IEnumerable<UIContentsReward> bar)
    {
        foreach (var step in bar)
        {
            if (claimed?.GetValueOrDefault(step.Id) is { } drops)
                view.PlayReward(drops, step.Transform.Position);
        }
    }
}
