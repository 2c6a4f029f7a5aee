using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Quest.Attendance;

/// <summary>The sheet of daily gifts: one for each day on which the player logs in.</summary>
[InLobby]
public sealed class UIPopupDailyAttendance : UIPopup
{
    public List<UIDailyAttendance> dailyAttendances = [];
    public required UIHeroPicture hero;   // the hero whom the player gets as the gift of one of the days
    public required Entity speech;
    public required Text promise;

    private int promisedDay;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        base.Init();
        Entity.Add(new SaveWatch(ShowHero));   // he may join while the sheet is open
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var next = Data.GetRecord().GetRecord(RecordType.DailyAttendance, 0);
        var days = DailyAttendanceQueries.GetAttendanceDays(Data.Tables).ToList();
        for (var i = 0; i < dailyAttendances.Count; i++)
        {
            dailyAttendances[i].Entity.SetActive(i < days.Count);
            if (i < days.Count)
                dailyAttendances[i].SetUp(days[i].Day, isStamped: days[i].Day < next);
        }
        ShowHero();
    }

    private void ShowHero()
    {
        var next = Data.GetRecord().GetRecord(RecordType.DailyAttendance, 0);
        var heroes = DailyAttendanceQueries.GetAttendanceDays(Data.Tables).ToList().FindAll(day => Data.Tables.FindHeroNew(day.ItemId).IsValid());
        if (heroes.Count == 0)
            return;
        var coming = heroes.Find(day => day.Day >= next && !Data.GetLobby().GetInventory().HasHero(day.ItemId));
        var prize = coming.Day > 0 ? coming : heroes[0];
        hero.Show(prize.ItemId);
        promisedDay = coming.Day;
        speech.SetActive(promisedDay > 0);   // hides the words that promise the hero, if the player has the hero already
        promise.Content = RowText.GetText("Day_Join", $"{prize.Day}");
    }

    public void Stamp(int day)
    {
        dailyAttendances.Find(view => view.Entity.ActiveSelf && view.Day == day)?.Stamp();
        if (day == promisedDay)
            speech.SetActive(false);   // the hero keeps the promise now
    }
}
