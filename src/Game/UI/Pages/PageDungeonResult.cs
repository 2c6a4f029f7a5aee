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

/// <summary>The page at the end of a run: saves the stars that were won and shows the result and the loot.</summary>
public sealed class PageDungeonResult : PageActivity, IOverWorld
{
    private const float PauseSec = 0.5f;
    private const float LootCheckSec = 0.1f;
    private const int LootChecks = 20;

    private static DataBase Data => DataBase.Current;

    private static DungeonDataWrapper Run => Data.GetDungeon();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        Run.SetEnd(true);   // if the player closes the game now, the next start shows the result and not the room
        this.GetPlayer()?.SetMoveInput(Vector3.Zero);   // the joystick is no longer connected, so the hero would run on
        this.GetGameCamera()?.UsePlayerCamera();
        await Wait.Seconds(PauseSec, GetCancellationToken());
        var playSec = Run.GetPlaySec();
        var dungeon = Data.Tables.FindDungeon(Run.GetStage().GetDungeon());
        if (this.GetPlayer() is { } hero)
            hero.NoDamage = true;
        this.GetUIManager().FindObject<UIFixedWeaponMagazine>()?.Close();
        this.GetUIManager().FindObject<UIBossTitle>()?.Leave();   // the boss's title is still open if the player gave up before the fight began
        this.GetUIManager().FindObject<UIRouletteWeapon>()?.Close();   // closing the wheel gives the hero the gun, which then counts as loot
        if (Run.IsFailed())
            PlayFailure();
        var isRecord = !Run.IsFailed() && !Data.IsTutorialDungeon()
            && Data.GetWorldMap().BookRun(dungeon.Id, playSec, isFirstTry: Run.GetRetryCount() == Configs.Current.retryCount);
        for (var i = 0; i < LootChecks && this.GetMode<DungeonMode>()?.HasAcquireItems() == true; i++)
            await Wait.Seconds(LootCheckSec, GetCancellationToken());
        if (this.GetUIManager().FindObject<UITutorial>() is { } lesson)
            await Until(() => !lesson.IsTutorialShowing());   // waits for the end of a lesson, which the result would cover
        if (IsFinished())
            return;   // the player has left the run before the result was shown
        Data.SaveProgress();   // from here on the run counts as won or lost, even if the game crashes
        this.GetUIManager().CloseAllPopups();   // open popups would stay behind the result
        OpenResult(dungeon, playSec, isRecord);
        if (Run.IsFailed())
            return;
        this.GetSoundManager()?.PlayClearBgm(isRecord);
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
