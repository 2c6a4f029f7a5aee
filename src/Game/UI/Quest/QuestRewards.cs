using System.Numerics;
using Game.Play;
using Game.Sound;
using Game.UI.Items;

namespace Game.UI.Quest;

internal static class QuestRewards
{
    /// <summary>Shows the first thing that a quest brings.</summary>
    public static void ShowReward(this UIItem cell, int questId)
    {
        var tables = DataBase.Current.Tables;
        var drop = ItemDropQueries.RollDrops(tables, QuestQueries.FindQuest(tables, questId).Reward).FirstOrDefault();
        cell.SetUp(drop.Id, 1, drop.Amount, true);
    }

    /// <summary>A quest is over.</summary>
    public static void Ring(this UIObject view, bool isDone) =>
        view.GetSoundManager()?.PlayCue(nameof(QuestRewards), isDone ? "done" : "failed");

    /// <summary>Gives a step of a bar, and all before it that were not claimed yet.</summary>
    /// <param name="view">who gives it</param>
    /// <param name="step">the one that was pressed</param>
    /// <param name="all">the whole bar</param>
    /// <param name="claimed">what remembers the last one that was claimed</param>
    /// <param name="findDrop">tells the group of things for the number of a step</param>
    /// <param name="detail">what it is for, in reports</param>
    public static void GiveSteps(
        this UIObject view, UIContentsReward step, IEnumerable<UIContentsReward> all, RecordType claimed, Func<int, int> findDrop, string detail)
    {
        var record = DataBase.Current.GetRecord();
        var last = record.GetRecord(claimed, 0);
        record.SetRecord(claimed, step.Id);   // first, so that nothing can give it twice
        foreach (var due in all.Where(one => one.Id > last && one.Id <= step.Id))
            view.Give(findDrop(due.Id), due.Transform.Position, detail);
    }

    /// <summary>Gives the player a group of things and lets them fly into his bag.</summary>
    /// <param name="view">who gives it</param>
    /// <param name="dropId">of the group</param>
    /// <param name="from">where it was shown</param>
    /// <param name="detail">what it is for, in reports</param>
    public static void Give(this UIObject view, int dropId, Vector3 from, string detail)
    {
        view.Ring(isDone: true);
        foreach (var drop in view.GetMode<LobbyMode>()?.GiveDrops(dropId, detail) ?? [])
            view.GetUIManager()?.FindObject<UIAcquireItem>()?.Play(from, drop.Id, Math.Min(drop.Amount, drop.RewardSplit));
    }
}
