using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Lobby.World;

/// <summary>Shows whether the player gets double loot in the next dungeon, or the time until that is possible again.</summary>
public sealed class UIDungeonBonus : UIObject
{
    public required Entity root;
    public required Entity waitng;
    public required Entity ready;
    public required Text timer;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        if (DataBase.HasLoaded)
            Entity.SetActive(Data.GetRecord().GetRecord(RecordType.EnterDungeon, 0) > 1);
        root.SetActive(false);
        Entity.Add(new ClockWatch(Show));
    }

    /// <summary>Hidden from players who have no pass with double loot.</summary>
    public void SetUp() => Entity.SetActive(Data.GetStore().GetStoreVIP().HasDungeon2X());

    private void Show()
    {
        var dungeon = Data.Tables.FindDungeon(Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));
        root.SetActive(dungeon.IsMainDungeon());
        var remaining = (Data.GetSchedule().GetSchedule(ScheduleDataId.DungeonX2).GetAt() - Data.Now).TotalSeconds;
        var isWaiting = remaining > 0;
        waitng.SetActive(isWaiting);
        ready.SetActive(RunBonus.IsReady(dungeon));
        if (isWaiting)
            timer.Content = NumberFormat.FormatDuration(remaining);
    }
}
