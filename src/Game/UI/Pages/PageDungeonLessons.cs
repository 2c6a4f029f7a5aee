using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.UI.Battle;
using Game.UI.Common;
using Game.UI.Onboarding;

namespace Game.UI.Pages;

/// <summary>What the player is told when he enters a room, each thing once. A page that is left waits for nothing.</summary>
internal sealed class PageDungeonLessons(DungeonMode mode, PageDungeon page)
{
    private const int Walk = 2;
    private const int Shoot = 3;
    private const int Health = 17;
    private const int Chest = 18;
    private const int Shop = 19;
    private const int DashAway = 23;
    private const int ChooseWay = 24;
    private const int Companion = 26;
    private const int ChooseTrial = 27;

    private readonly UITutorial? tutorial = mode.GetUIManager()?.FindObject<UITutorial>();

    private static TutorialDataWrapper Known => DataBase.Current.GetTutorial();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    private static RoomType Room => Run.GetStage().GetCurrentRoom().GetRoomType();

    private UIDungeonOnboarding? Onboarding => mode.GetUIManager()?.FindObject<UIDungeonOnboarding>();

    /// <summary>What kind of room this is.</summary>
    public void ExplainRoom()
    {
        if (DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) == 0 && Run.GetStage().GetStage() == 1)
        {
            if (Room == RoomType.Start)
                tutorial?.ShowTutorial(Walk);
            else if (Room == RoomType.Monster)
                tutorial?.ShowTutorial(Shoot);
        }
        var lesson = Room switch
        {
            RoomType.Health => Health,
            RoomType.Chest => Chest,
            RoomType.Shop => Shop,
            RoomType.Ready => Run.IsRoguelikeDungeon() ? ChooseTrial : ChooseWay,
            _ => 0,
        };
        if (lesson == 0)
            return;
        tutorial?.ShowTutorial(lesson);
        Known.Complete(lesson);
    }

    public Task WaitUntilRead() => page.Until(() => tutorial?.IsTutorialShowing() != true);

    /// <summary>What the side runs are about.</summary>
    public Task ExplainSideRun(DungeonSubType type) => type switch
    {
        DungeonSubType.Helicopter => Teach(2006),
        DungeonSubType.BigPig => Teach(2007),
        DungeonSubType.Treasure => Teach(2005),
        _ => Task.CompletedTask,
    };

    public async Task IntroduceDash()
    {
        if (Known.IsCompleted(DashAway))
            return;
        await Teach(DashAway);
        mode.Player?.RefreshWeaponHud();   // the button comes with the lesson
        if (Onboarding is { } onboarding)
            await Reveal(onboarding.Dash());
    }

    public async Task IntroduceCompanion(APlayer hero)
    {
        if (hero.GetMovingWeapon() == null || Known.IsCompleted(Companion))
            return;
        await Teach(Companion);
        if (mode.GetUIManager()?.FindPopup<UIPopupRewardPistol>() is { } gift)
        {
            var isClosed = false;
            gift.onClose += () => isClosed = true;
            gift.Open();
            await page.Until(() => isClosed);
        }
        if (Onboarding is { } onboarding)
            await Reveal(onboarding.MovingWeapon());
    }

    private Task Reveal(Task control)
    {
        control.Forget();
        return page.Until(() => control.IsCompleted);
    }

    private async Task Teach(int id)
    {
        if (tutorial == null || Known.IsCompleted(id))
            return;
        var isRead = false;
        tutorial.OnCompleted += () => isRead = true;   // first, because one without lines ends within the call
        tutorial.ShowTutorial(id);
        Known.Complete(id);
        await page.Until(() => isRead);
    }
}
