using Game.Cameras;
using Game.Fights;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Sound;
using Game.UI.Battle;
using Game.UI.Battle.Quests;
using Game.UI.Battle.Wheels;
using Game.UI.Common;

namespace Game.UI.Pages;

/// <summary>The page for one visit to a room: loads the room and continues it in the state in which the player left it.</summary>
public sealed class PageDungeon : PageActivity, IOverWorld
{
    private const float TrialPauseSec = 3;
    private const float CurtainSec = 0.4f;   // how long the loading view hides the hero while it opens

    private readonly ReachLesson reach;
    private PageDungeonControls? controls;

    public PageDungeon() => reach = new ReachLesson(this);

    private UIPageDungeon? PlayScreen => this.GetUIManager().FindPage<UIPageDungeon>();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    private static StageDataWrapper Stage => Run.GetStage();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        if (this.GetMode<DungeonMode>() is not { } mode)
            return;
        mode.News.WeaponLeaving += Unbind;
        mode.News.WeaponTaken += Bind;
        mode.HoldFight();
        await mode.LoadRoom(Stage.GetPosX(), Stage.GetPosY());
        await Runtime.Current.WhenReady();
        Stage.GetCurrentRoom().ClearFog();
        Connect(mode);
        Resume(mode);
        PlayScreen?.Close();
        PlayScreen?.Joystick.Stop();   // the player may still hold the joystick from the last room, and the hero would run on
        this.GetUIManager().HideLoading();
        this.GetGameCamera()?.EndFade();
        if (Run.IsOver() && !mode.IsOver)
            mode.ShowResult();   // the run ended before the game was closed, but the player has not seen the result
        if (!mode.IsOver)
        {
            ShowRising(mode).Forget();
            await PlayLanding(mode);
            await Introduce(mode);
        }
        if (!IsFinished())
        {
            mode.ReleaseFight();
            mode.Rooms.BeginVisit();
        }
        await Wait.NextFrame();
        PlayScreen?.Joystick.Stop();
        if (mode.Player is { } hero)
            hero.NoDamage = false;
    }

    protected override void OnUpdate(float deltaTime)
    {
        this.GetMode<DungeonMode>()?.Rooms.Tick();
        reach.Tick(deltaTime);
    }

    protected override Task OnLeave()
    {
        reach.Stop();
        if (this.GetPlayer() is { } hero)
        {
            hero.NoDamage = true;   // set until the next room is ready, so that nothing can hurt the hero in between
            hero.StopMove();
        }
        if (this.GetMode<DungeonMode>() is { } mode)
        {
            mode.News.WeaponLeaving -= Unbind;
            mode.News.WeaponTaken -= Bind;
            mode.DropFight();
            mode.Rooms.EndVisit();
        }
        this.GetSoundManager()?.ClearAfx();
        DataBase.Current.GetTutorial().Complete(Lesson.Walk);
        controls?.Release();
        return Task.CompletedTask;
    }

    private void Unbind(int slot) => controls?.Unbind(slot);

    private void Bind(int slot)
    {
        controls?.Bind(slot);
        if (slot == APlayer.ThrowWeaponIndex && this.GetPlayer()?.GetThrowWeapon() != null)
            this.TeachOnce(Lesson.Grenade);
    }

    // Lets the player see how the hero gets up, if he had fallen: when that happened, the result was still in front of him.
    private static async Task ShowRising(DungeonMode mode)
    {
        if (!Runtime.Current.Settings.Has(StoredNotes.Rising))
            return;
        Runtime.Current.Settings.Delete(StoredNotes.Rising);
        await Wait.Seconds(CurtainSec, mode.Token);
        mode.Player?.ShowRising();
    }

    // Shows how the hero lands, if the player has just entered the dungeon and does not continue an earlier run. In the very first run the hero has no gun
    // yet, so that landing comes without an attack.
    private static async Task PlayLanding(DungeonMode mode)
    {
        var settings = Runtime.Current.Settings;
        if (DataBase.Current.IsTutorialDungeon() && !DataBase.Current.GetTutorial().IsCompleted(Lesson.Walk))
        {
            if (mode.HelicopterCutScene is { } first)
                await Watch(mode, first.PlayEnter(null));
            return;
        }
        var isFlight = DataBase.Current.Tables.FindDungeon(Stage.GetDungeon()).DungeonSubType == DungeonSubType.Helicopter;
        if (!settings.Has(StoredNotes.Landing) || isFlight)
            return;
        settings.Delete(StoredNotes.Landing);
        if (mode.HelicopterCutScene is not { } landing)
            return;
        await Watch(mode, landing.PlayEnterWithAttack(null, isKnown: DataBase.Current.GetRecord().GetRecord(RecordType.EnterDungeon, 0) > 1));
    }

    // Keeps the camera still during the landing. Otherwise it would follow the hero's flight, and the room would seem to move.
    private static async Task Watch(DungeonMode mode, Task landing)
    {
        var camera = mode.GetGameCamera();
        camera?.Settle();
        camera?.hold = true;
        try
        {
            await landing;
        }
        finally
        {
            camera?.hold = false;
        }
    }

    private void Connect(DungeonMode mode)
    {
        if (PlayScreen is not { } screen || mode.Player is not { } hero)
            return;
        controls = new PageDungeonControls(mode, screen, hero);
        hero.RefreshWeaponHud();
        screen.Minimap.SetUp();
    }

    private void Resume(DungeonMode mode)
    {
        this.GetGameCamera()?.UseDungeonCamera();
        if (!(Run.GetHero().GetHealth() > 0))
            mode.Player?.Dead();
        if (mode.IsOver)
            return;   // the hero is dead but can still be revived, so the room must not continue yet
        switch (Stage.GetCurrentRoom().GetRoomState())
        {
            case RoomState.Ready when Run.IsRoguelikeDungeon():
                RoguelikeReady(mode).Forget();
                break;
            case RoomState.Start:
                mode.StartRoom();
                break;
            case RoomState.Clear:
                mode.ClearRoom();
                break;
            case RoomState.Finish:
                mode.FinishRoom();
                break;
        }
    }

    // In other dungeons the player starts the fight; in the tower it starts by itself after a short pause.
    private async Task RoguelikeReady(DungeonMode mode)
    {
        await Wait.Seconds(TrialPauseSec, mode.Token);
        if (!IsFinished())
            mode.StartRoom();
    }

    /// <summary>Opens the weapon wheel for a hero who has no gun, also if the player left the game while the wheel was turning.</summary>
    private async Task DrawGun(DungeonMode mode, RowDungeon dungeon)
    {
        if (mode.Player is { } hero && hero.GetHp() > 0 && hero.GetFixedWeapon() == null && !Run.IsRoguelikeDungeon()
            && dungeon.DungeonSubType != DungeonSubType.Helicopter && this.GetUIManager().FindObject<UIRouletteWeapon>() is { } wheel)
        {
            var isDone = false;
            wheel.Open();
            wheel.OnCompleted += () => isDone = true;
            await Until(() => isDone);
        }
        Runtime.Current.Settings.Delete(StoredNotes.NoWheel);
    }

    /// <summary>Shows everything that comes before the player can move the hero: lessons, the weapon wheel, and the name of the stage.</summary>
    private async Task Introduce(DungeonMode mode)
    {
        var (isTutorial, isStart) = (DataBase.Current.IsTutorialDungeon(), Stage.GetCurrentRoom().GetRoomType() == RoomType.Start);
        var isNew = Stage.IsFirstAfterEnter();   // false if the player has come back to this room, where the stage was introduced before
        var dungeon = DataBase.Current.Tables.FindDungeon(Stage.GetDungeon());
        var lessons = new PageDungeonLessons(mode, this);
        lessons.ExplainRoom();
        if (!isTutorial)
        {
            await lessons.WaitUntilRead();
            await DrawGun(mode, dungeon);
        }
        if (dungeon.IsSubDungeon())
            await lessons.ExplainSideRun(dungeon.DungeonSubType);
        if (IsFinished())
            return;
        PlayScreen?.Open();
        if (!isTutorial)
            this.GetUIManager().FindObject<UIDynamicQuest>()?.Open();   // closes by itself if there is no timed quest
        if (isTutorial || !isStart || mode.Player is not { } hero)
            return;
        await lessons.IntroduceDash();
        if (!IsFinished())   // otherwise the player has left the room, and gets this lesson another time
            await lessons.IntroduceCompanion(hero);
        if (isNew)
            NameStage().Forget();   // not awaited, so that the player can move the hero while the name is shown
    }

    private async Task NameStage()
    {
        await Until(() => !IsOpen<UIDungeonOnboarding>() && !IsOpen<UIRouletteWeapon>());   // waits for these two views, which would cover the name of the stage
        if (!IsFinished())
            this.GetUIManager().FindObject<UIStageToast>()?.Show();
    }

    private bool IsOpen<T>()
        where T : UIObject => this.GetUIManager().FindObject<T>()?.Entity.ActiveSelf == true;
}
