using Engine.UI;
using Game.UI.Lobby.Entry;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Missions;

/// <summary>The side runs (short dungeons beside the campaign) of each kind, and the time until the player gets new tickets.</summary>
public sealed class UIPanelSubDungeon : UIObject
{
    public required Text remainText;

    private readonly List<UIPanelSubDungeonItem> items = [];
    private RunningTime refillTime;

    protected override void Init() => Entity.GetAllInChildren(items, includeInactive: true);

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
        SideRunFare.Refill<UIPopupSpecialMission>(this);
        var refill = DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.SubDungeonKey);
        if (refill.IsValid())
            refillTime.Show(remainText, refill.GetRemainSeconds());
    }

    public void ClickSubType(DungeonSubType kind) => items.Find(item => item.SubType == kind)?.Click();
}
