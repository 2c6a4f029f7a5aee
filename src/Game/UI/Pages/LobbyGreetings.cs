using Game.Places.WorldMap;
using Game.Play;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Lobby.Missions;
using Game.UI.Lobby.Onboarding;
using Game.UI.Quest;
using Game.UI.Quest.Attendance;
using Game.UI.Store.Vip;

namespace Game.UI.Pages;

/// <summary>Everything that is shown when the player comes to the world map, one after the other: news, offers, the daily gift, and advice after a defeat.</summary>
internal sealed class LobbyGreetings(PageWorldMap page, CancellationToken token)
{
    private const int FailureGuide = 13;
    private const int StarGuide = 14;

    private static readonly int[] reportedDays = [1, 3, 7, 14];

    private static DataBase Data => DataBase.Current;

    public async Task Show()
    {
        await SeePayment();
        var isReviewed = Runtime.Current.Settings.Has(StoredNotes.StoreReview);   // somebody who reviews the game for an app store should see the game and not the offers
        Func<Task>[] greetings = isReviewed
            ? [AskForReminders, OfferAnotherSideRun]
            : [OnWorld2, OnLastDungeon, OnMissingStars, OnPackage, OnDailyAttention, OnVip, OnFailedDungeon, AskForReminders, OfferAnotherSideRun, PointAtPortal, OfferLessons];
        var isQuiet = true;
        foreach (var greet in greetings)
        {
            if (page.IsFinished())
                return;   // the player has left the map
            var shown = greet();
            isQuiet &= shown.IsCompleted;
            await shown;
        }
        if (isQuiet && page.GetReview() is { } review)
            await review.Ask();   // nothing else was shown on this visit
    }

    // Waits until the player has seen what the guide has paid for the last run, which popups and lessons would cover.
    private async Task SeePayment()
    {
        for (var i = 0; i < 2; i++)
            await Wait.NextFrame(token);   // the guide pays in its first frame on the map
        if (page.GetUIManager().FindObject<UIGuideQuestReward>() is { } payment)
            await page.Until(() => !payment.Entity.ActiveSelf && IsFree());
    }

    // Whether nothing would come between the player and what he has opened on the map meanwhile.
    private bool IsFree() => !page.IsMoving && !page.GetUIManager().HasOpenPopup();

    private Task OnPackage() => new LobbyOffers(page, token).Show();

    private Task OnVip() =>
        page.GetMode<LobbyMode>() is { } lobby ? VipDays.Give(lobby, token) : Task.CompletedTask;

    private async Task AskForReminders()
    {
        if (page.GetPush() is { } push && !push.HasPostPermission())
            await push.RequestPermission();
    }

    private async Task OfferLessons()
    {
        if (page.GetUIManager().FindObject<UILobbyOnboarding>() is not { } lessons || (Configs.Current.revealsLobbyByRuns && await lessons.Process()))
            return;
        await lessons.OfferNext(page);
    }

    private Task OnWorld2() => Tell(Lesson.SecondWorld, !WorldTravel.IsInFirstWorld);

    // When the player has cleared the last dungeon: explains that there are no others yet.
    private Task OnLastDungeon()
    {
        var top = Data.Tables.FindDungeon(Data.GetRecord().GetRecord(RecordType.TopDungeon, 0));
        return Tell(Lesson.LastDungeon, top.IsValid() && top.NextDungeon == 0);
    }

    // For players who have cleared the first world but lack stars for the next: shows the closed portal and offers to fly to the easiest missing star.
    // Repeated after each new star.
    private async Task OnMissingStars()
    {
        var (settings, next) = (Runtime.Current.Settings, Data.GetWorldMap().FindMissingStar());
        var isNews = settings.GetInt(StoredNotes.NewStar) != 0 || !Data.GetTutorial().IsCompleted(Lesson.StarsForPortal);
        if (next == 0 || Data.GetRecord().HasAllStars() || !isNews || UIGrowthGuide.IsOff(StarGuide) || !WorldTravel.IsInFirstWorld
            || page.WorldMap is not { } map || map.FindPortal(WorldType.World2) is not { } portal)
            return;
        await Wait.Seconds(1, token);   // time for the player to see where the hero is, before the camera moves away
        await Wait.Until(IsFree, token);
        await page.CameraMove(map.FindView(portal.Transform.Position));
        await Wait.Seconds(0.5, token);
        await Tell(Lesson.StarsForPortal, isDue: true);
        settings.Delete(StoredNotes.NewStar);
        if (await Advise(StarGuide, Data.GetRecord().CountMissingStars()) && Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0) != next)
            await page.MoveTo(next);
        else
            page.FocusCurrentDungeon();
    }

    // Shows a guide with advice. Returns whether the player wants to follow it.
    private async Task<bool> Advise(int guideId, int value = 0)
    {
        if (page.GetUIManager().FindPopup<UIGrowthGuide>() is not { } guide)
            return false;
        bool? follows = null;
        guide.GrowthGuide(guideId, answer => follows = answer, skipIsOk: false, value);
        await Wait.Until(() => follows != null, token);
        return follows == true;
    }

    private async Task Tell(int lesson, bool isDue)
    {
        if (!isDue || Data.GetTutorial().IsCompleted(lesson) || page.GetUIManager().FindObject<UITutorial>() is not { } tutorial)
            return;
        page.TeachOnce(lesson);
        await Wait.Until(() => !tutorial.IsTutorialShowing(), token);
    }

    // Points at the portal to the second world, if it is open and the player has not used it yet.
    private async Task PointAtPortal()
    {
        if (!WorldTravel.IsSecondWorldNew || page.WorldMap is not { } map || map.FindPortal(WorldType.World2) is not { goHand.ActiveSelf: false } portal)
            return;
        await page.CameraMove(map.FindView(portal.Transform.Position));
        portal.ShowHand(true);
    }

    // After a side run, opens the list of side runs at the same kind, so that the player can start another one.
    private async Task OfferAnotherSideRun()
    {
        var settings = Runtime.Current.Settings;
        var kind = (DungeonSubType)settings.GetInt(StoredNotes.SideRun);
        settings.Delete(StoredNotes.SideRun);
        if (kind == DungeonSubType.None || page.GetUIManager().FindPopup<UIPopupSpecialMission>() is not { } missions)
            return;
        var lesson = page.GetUIManager().FindObject<UITutorial>();
        missions.Open();
        await page.Until(() => lesson?.IsTutorialShowing() != true);   // the list of side runs opens with a lesson, which the next popup would cover
        if (page.IsFinished())
            return;
        if (missions.IsOpen())
            missions.SelectSubDungeon(kind);
        await Wait.Until(() => !missions.IsOpen(), token);
    }

    private async Task OnDailyAttention()
    {
        var schedule = Data.GetSchedule().GetSchedule(ScheduleDataId.DailyAttendance);
        if (!schedule.IsPassed() || !Data.GetOperationRank().IsUnlocked(OperationRankUnlock.DailyAttendance)
            || page.GetUIManager().FindPopup<UIPopupDailyAttendance>() is not { } sheet || page.GetMode<LobbyMode>() is not { } lobby)
            return;
        var day = AttendanceGifts.BeginDay();
        sheet.Open();
        sheet.Stamp(day);
        var gift = AttendanceGifts.Take(day);
        lobby.Give(gift.ItemId, gift.Amount, "Dungeon");
        if (reportedDays.Contains(day))
            page.GetTracking()?.LogEvent(new EventParam(IsUnique: true, $"Attendance{day}"));
        await Wait.Until(() => !sheet.IsOpen() && !page.GetUIManager().IsShowingNews(), token);
        TrackingEvents.LogNumberedStep(page.GetTracking(), "daily_login");
    }

    // After a defeat, offers to fly to an easier dungeon where the player can still win stars. If there is none, or the player declines, points at a way of
    // getting stronger.
    private async Task OnFailedDungeon()
    {
        var (settings, map) = (Runtime.Current.Settings, Data.GetWorldMap());
        if (settings.Has(StoredNotes.DefeatInWorld2))
        {
            settings.Delete(StoredNotes.DefeatInWorld2);
            await PointAtGrowth(Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));
        }
        if (settings.GetInt(StoredNotes.Defeat) != 1)
            return;
        settings.SetInt(StoredNotes.Defeat, 0);
        var (target, current) = (map.FindEasierStar(), Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));
        if (target == 0)
        {
            await PointAtGrowth(current);
            return;
        }
        await (await Advise(FailureGuide) ? page.MoveTo(target) : PointAtGrowth(current));
    }

    // Points at a way of getting stronger, if the hero is too weak for the dungeon. At most once a day, as the player may know this and have other plans.
    private async Task PointAtGrowth(int dungeon)
    {
        var told = new DailySkip("GrowthHint");
        var isWeak = page.GetCombatRate()?.CurrentCombatRate < Data.Tables.FindDungeonCombat(dungeon).RecommendCombat;
        if (told.IsOn || !isWeak || page.GetUIManager().FindObject<UILobbyOnboarding>() is not { } lessons)
            return;
        told.Set(true);
        await lessons.GrowStronger();
    }
}
