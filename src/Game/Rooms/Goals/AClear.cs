using Game.Play;
using Game.UI.Common;
using Game.UI.Rooms;

namespace Game.Rooms.Goals;

/// <summary>The portal that ends the dungeon.</summary>
public sealed class AClear : GoalPoint<UIClear>, IRoomClearListener, IRoomFinishListener
{
    public bool clearable;   // whether the portal appears as soon as the fight is over, not only when the doors open

    public void OnRoomClear()
    {
        if (clearable)
            Show();
    }

    public void OnRoomFinish()
    {
        if (!clearable)
            Show();
    }

    protected override void Offer(UIClear shown) => shown.OnSelectClear = () => OnClear().Forget();

    protected override void OnOffered(UIClear shown)
    {
        if (!DataBase.Current.IsTutorialDungeon())
            return;
        this.TeachOnce(Lesson.FirstExit);
        PlatformAchievements.ReportTutorial();
        this.GetTracking()?.LogStep("tuto:clear");
    }

    private Task OnClear() => WithoutInput(() => this.GetMode<DungeonMode>()!.ClearDungeon(helicopter: false));
}
