using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Sound;
using Game.UI.Items;

namespace Game.UI.Quest.Attendance;

/// <summary>One day on the sheet of daily gifts, with its gift. Days on which the player has logged in have a stamp.</summary>
public sealed class UIDailyAttendance : UIObject
{
    private const float StampScale = 2.6f;
    private const float StampSec = 0.35f;

    public required Text nameText;
    public required UIItem uiItem;
    public required Entity completed;

    public int Day { get; private set; }

    public void SetUp(int day, bool isStamped)
    {
        Day = day;
        var gift = isStamped ? AttendanceGifts.FindGiven(day) : AttendanceGifts.Find(day);
        nameText.Content = RowText.GetText("Day", $"{day}");
        uiItem.SetUp(gift.ItemId, gift.Amount);
        completed.SetActive(isStamped);
    }

    /// <summary>Stamps the day and lets the gift fly into the bag.</summary>
    public void Stamp()
    {
        var gift = AttendanceGifts.Find(Day);
        this.GetSoundManager()?.PlayCue(nameof(UIDailyAttendance), "stamp");
        completed.SetActive(true);
        Entity.SiblingIndex = int.MaxValue;   // above the other days, over which the stamp comes down
        completed.Transform.LocalScale = new Vector3(StampScale, StampScale, 1);
        Tween.Scale(completed.Transform, 1, StampSec).Ease(Ease.OutBack);
        this.GetUIManager().FindObject<UIAcquireItem>()?.Play(uiItem.Transform.Position, gift.ItemId, gift.RewardSplit);
    }
}
