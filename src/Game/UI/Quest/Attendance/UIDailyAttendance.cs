using System.Globalization;
using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Sound;
using Game.UI.Items;

namespace Game.UI.Quest.Attendance;

/// <summary>A day of the sheet: what it gives, and a stamp when the player was there.</summary>
public sealed class UIDailyAttendance : UIObject
{
    private const float StampScale = 2.6f;
    private const float StampSec = 0.35f;

    public required Text nameText;
    public required UIItem uiItem;
    public required Entity completed;

    public int Day { get; private set; }

    /// <summary>What a day gives; somebody who has its hero already gets something else.</summary>
    public static RowDailyAttendance FindGift(int day)
    {
        var row = DailyAttendanceQueries.FindDailyAttendance(DataBase.Current.Tables, day);
        return DataBase.Current.GetLobby().GetInventory().HasHero(row.ItemId)
            ? DailyAttendanceQueries.GetSubstituteReward(DataBase.Current.Tables)
            : row;
    }

    /// <summary>Keeps in mind on which days a hero came, so that the sheet goes on telling what was given.</summary>
    public static void NoteGift(int day, int itemId)
    {
        var (record, isHero) = (DataBase.Current.GetRecord(), HeroNewQueries.FindHeroNew(DataBase.Current.Tables, itemId).IsValid());
        var others = record.GetRecord(RecordType.AttendanceHeroDays, 0) & ~(1 << day);
        record.SetRecord(RecordType.AttendanceHeroDays, others | (isHero ? 1 << day : 0));
    }

    public void SetUp(int day, bool isStamped)
    {
        Day = day;
        var brought = isStamped && (DataBase.Current.GetRecord().GetRecord(RecordType.AttendanceHeroDays, 0) & (1 << day)) != 0;
        var gift = brought ? DailyAttendanceQueries.FindDailyAttendance(DataBase.Current.Tables, day) : FindGift(day);
        nameText.Content = RowText.GetText("Day").Replace("{Value}", day.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        uiItem.SetUp(gift.ItemId, 1, gift.Amount, able: true);
        completed.SetActive(isStamped);
    }

    /// <summary>The stamp comes down, and the gift flies into the bag.</summary>
    public void Stamp()
    {
        var gift = FindGift(Day);
        this.GetSoundManager()?.PlayCue(nameof(UIDailyAttendance), "stamp");
        completed.SetActive(true);
        completed.Transform.LocalScale = new Vector3(StampScale, StampScale, 1);
        Tween.Scale(completed.Transform, 1, StampSec).Ease(Ease.OutBack);
        this.GetUIManager()?.FindObject<UIAcquireItem>()?.Play(uiItem.Transform.Position, gift.ItemId, gift.RewardSplit);
    }
}
