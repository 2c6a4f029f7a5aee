using Game.Play;
using Game.Sound;
using Game.UI.Rooms;

namespace Game.Rooms.Goals;

/// <summary>The stairs to the next stage.</summary>
public sealed class ANext : GoalPoint<UINext>, IRoomFinishListener
{
    public void OnRoomFinish() => Show();

    protected override void Offer(UINext shown) =>
        shown.OnSelectNext = () =>
        {
            this.GetSoundManager()?.PlayCue(nameof(ANext), "enterSound", leadsAway: true);
            WithoutInput(() => this.GetMode<DungeonMode>()!.NextStage()).Forget();
        };
}
