using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.UI.Battle;
using Game.UI.Common;
using Game.UI.Gear;

namespace Game.UI.Pages;

/// <summary>
/// Lessons that are shown when the player enters a room, each only once. When the player leaves the room, nothing waits for an unfinished lesson any more.
/// </summary>
internal sealed class PageDungeonLessons(DungeonMode mode, PageDungeon page)
{
    private readonly UITutorial? tutorial = mode.GetUIManager().FindObject<UITutorial>();

    private static TutorialDataWrapper Known => DataBase.Current.GetTutorial();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    private static RoomType Room => Run.GetStage().GetCurrentRoom().GetRoomType();

    private UIDungeonOnboarding? Onboarding => mode.GetUIManager().FindObject<UIDungeonOnboarding>();

    /// <summary>Explains the kind of the current room, if the player sees such a room for the first time.</summary>
    public void ExplainRoom()
    {
        if (DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) == 0 && Run.GetStage().GetStage() == 1)
        {
            if (Room == RoomType.Start)
                tutorial?.ShowTutorial(Lesson.Walk);
            else if (Room == RoomType.Monster)
                tutorial?.ShowTutorial(Lesson.Shoot);
        }
        var lesson = Room switch
        {
            RoomType.Health => Lesson.HealthRoom,
            RoomType.Chest => Lesson.ChestRoom,
            RoomType.Shop => Lesson.ShopRoom,
            RoomType.Ready => Run.IsRoguelikeDungeon() ? Lesson.ChooseTrial : Lesson.ChooseWay,
            _ => 0,
        };
        if (lesson != 0)
            mode.TeachOnce(lesson);
    }

    public Task WaitUntilRead() => page.Until(() => tutorial?.IsTutorialShowing() != true);

    /// <summary>Explains this kind of side run (a short dungeon), if the player plays it for the first time.</summary>
    public Task ExplainSideRun(DungeonSubType type) => type switch
    {
        DungeonSubType.Helicopter => Teach(Lesson.FlightRun),
        DungeonSubType.BigPig => Teach(Lesson.PigRun),
        DungeonSubType.Treasure => Teach(Lesson.TreasureRun),
        _ => Task.CompletedTask,
    };

    public async Task IntroduceDash()
    {
        if (Known.IsCompleted(Lesson.Dash))
            return;
        await Teach(Lesson.Dash);
        mode.Player?.RefreshWeaponHud();   // shows the dash button, which is hidden until this lesson
        if (Onboarding is { } onboarding)
            await Follow(onboarding.Dash());
    }

    public async Task IntroduceCompanion(APlayer hero)
    {
        if (hero.GetMovingWeapon() == null || Known.IsCompleted(Lesson.CompanionInRun))
            return;
        await Teach(Lesson.CompanionInRun);
        if (mode.GetUIManager().FindPopup<UIPopupRewardPistol>() is { } gift)
        {
            var isClosed = false;
            gift.onClose += () => isClosed = true;
            gift.Open();
            await page.Until(() => isClosed);
        }
        if (Onboarding is { } onboarding)
            await Follow(onboarding.MovingWeapon());
    }

    private Task Follow(Task view)
    {
        view.Forget();
        return page.Until(() => view.IsCompleted);
    }

    private async Task Teach(int id)
    {
        if (tutorial == null || Known.IsCompleted(id))
            return;
        var reading = tutorial.Read(id);
        Known.Complete(id);
        await Follow(reading);
    }
}
