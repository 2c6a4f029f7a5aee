using System.Numerics;
using Game.Cameras;
using Game.Fights;
using Game.Play;
using Game.Sound;
using Game.UI.Battle;
using Game.UI.Battle.Weapons;
using Game.UI.Battle.Wheels;
using Game.UI.Common;
using Game.UI.Results;

namespace Game.UI.Pages;

/// <summary>The end of a run: books its stars and shows the player what it has brought.</summary>
public sealed class PageDungeonResult : PageActivity
{
    private const float PauseSec = 0.5f;
    private const float LootCheckSec = 0.1f;
    private const int LootChecks = 20;

    private static DataBase Data => DataBase.Current;

    private static DungeonDataWrapper Run => Data.GetDungeon();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        Run.SetEnd(true);   // a player who closes the game now comes back to the result and not into the room
        this.GetPlayer()?.SetMoveInput(Vector3.Zero);   // stops the hero, as the joystick no longer steers
        this.GetGameCamera()?.UsePlayerCamera();
        await Wait.Seconds(PauseSec, GetCancellationToken());
        var playSec = Run.GetPlaySec();
        var dungeon = Data.Tables.FindDungeon(Run.GetStage().GetDungeon());
        if (this.GetPlayer() is { } hero)
            hero.NoDamage = true;
        this.GetUIManager().FindObject<UIFixedWeaponMagazine>()?.Close();
        this.GetUIManager().FindObject<UIBossTitle>()?.Leave();   // the boss's title is still open if the player gave up before the fight
        this.GetUIManager().FindObject<UIRouletteWeapon>()?.Close();   // the gun that the wheel has given counts as loot
        if (Run.IsFailed())
            PlayFailure();
        var isRecord = !Run.IsFailed() && !Data.IsTutorialDungeon()
            && Data.GetWorldMap().BookRun(dungeon.Id, playSec, isFirstTry: Run.GetRetryCount() == Configs.Current.retryCount);
        if (isRecord)
            this.GetSoundManager()?.PlayRecord();
        for (var i = 0; i < LootChecks && this.GetMode<DungeonMode>()?.HasAcquireItems() == true; i++)
            await Wait.Seconds(LootCheckSec, GetCancellationToken());
        if (this.GetUIManager().FindObject<UITutorial>() is { } lesson)
            await Until(() => !lesson.IsTutorialShowing());   // the result would cover the lesson
        if (IsFinished())
            return;   // the player has left without seeing the result
        Data.SaveProgress();   // from here on the run counts as won or lost, even if the program crashes
        this.GetUIManager().CloseAllPopups();   // the result would cover open popups
        OpenResult(dungeon, playSec, isRecord);
        if (Run.IsFailed())
            return;
        this.GetSoundManager()?.PlayClearBgm();
        ADungeonSound.Instance?.PlayMissionClear();
    }

    protected override void OnUpdate(float deltaTime) { }

    protected override Task OnLeave()
    {
        this.GetUIManager().FindPage<UIPageDungeonReward>()?.Close();
        if (this.GetPlayer() is { } hero)
            hero.NoDamage = false;
        return Task.CompletedTask;
    }

    private void PlayFailure()
    {
        this.GetSoundManager()?.PlayFailBgm();
        if (Runtime.Current.Settings.Has(StoredNotes.GaveUp))
            ADungeonSound.Instance?.PlayMissionFailed();
    }

    private void OpenResult(in RowDungeon dungeon, int playSec, bool isRecord)
    {
        var views = this.GetUIManager();
        if (dungeon.IsSubDungeon())
        {
            if (dungeon.DungeonSubType == DungeonSubType.Helicopter && Data.GetRecord().GetRecord(RecordType.ShowPackageVipSubDungeon, 0) == 0)
                Data.GetRecord().SetRecord(RecordType.ShowPackageVipSubDungeon, 1);
            Show(views.FindPage<UIPageSubDungeonReward>())?.SetUp();
        }
        else if (dungeon.IsRoguelike())
        {
            Show(views.FindPage<UIPageRoguelikeDungeonReward>())?.SetUp(playSec);
        }
        else if (dungeon.WorldType == WorldType.World1)
        {
            var page = Show(views.FindPage<UIPageDungeonReward>());
            page?.SetUp(playSec);
            if (isRecord)
                page?.ShowRecord();
            page?.LogRetryAdOffer();
        }
        else
        {
            var page = Show(views.FindPage<UIPageAreaDungeonReward>());
            page?.SetUp(playSec);
            page?.LogRetryAdOffer();
        }
    }

    private static T? Show<T>(T? page)
        where T : UIPage
    {
        page?.Open();
        return page;
    }
}
