using Engine.UI;

namespace Game.UI.Lobby.Missions;

/// <summary>The side runs of each kind, and when new tickets come.</summary>
public sealed class UIPanelSubDungeon : UIObject
{
    public required Text remainText;

    private readonly List<UIPanelSubDungeonItem> items = [];
    private int shownSec = -1;

    protected override void Init()
    {
        base.Init();
        Entity.GetAllInChildren(items, includeInactive: true);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!DataBase.HasLoaded)
            return;
        foreach (var item in items)
            item.SetUp();
    }

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded)
            return;
        var refill = DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.SubDungeonKey);
        if (refill.IsValid() && refill.GetRemainSeconds() is var seconds && seconds != shownSec)
            remainText.Content = NumberFormat.FormatDurationInt(shownSec = seconds);
    }

    public void ClickSubType(DungeonSubType kind) => items.Find(item => item.SubType == kind)?.Click();
}
