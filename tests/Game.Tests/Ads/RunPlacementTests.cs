using System.Numerics;
using Game.Play;
using Game.Rooms;
using Game.Rooms.Chests;
using Game.Services.Ads;
using Game.Services.Remote;
using Game.Tests.Play;
using Game.UI.Pages;
using Game.UI.Results;
using Game.UI.Rooms;
using Sdk.Ads.House;

namespace Game.Tests.Ads;

/// <summary>Advertisements in the middle of a run and at its end.</summary>
public sealed class RunPlacementTests : LobbyTest
{
    private AdService Ads => Game.Framework.GetService<AdService>()!;

    private DungeonMode Run => (DungeonMode)Game.Mode!;

    private UIPageDungeonReward Result => Game.Views.FindPage<UIPageDungeonReward>()!;

    [SetUp]
    public void EndTheFirstLesson()
    {
        Data.Reward();
        Game.LearnEverything();
    }

    [Test]
    public void A_chest_opens_after_an_advertisement_when_no_action_point_is_left()
    {
        AutoPlayer.OneRoom.Begin("crypts-chest", dungeonId: 2);
        Game.Framework.EnterDungeon();
        WaitForRun();
        var chest = Game.Runtime.Scenes.FindAll<ATreasureChest>(includeInactive: true).Single(one => one.keyId > 0);
        var points = Data.GetLobby().GetActionPointData();
        Items.RemoveItem(chest.keyId, 99);
        points.UseActionPoint(points.GetActionPoint());
        Run.ClearRoom();
        Viewer.WaitForOffer(Game);
        Run.Player!.Transform.Position = chest.Transform.Position - new Vector3(0, 0.8f, 0);
        Game.Step(0.1);
        var left = Ads.GetDungeonChestAdCount();
        Game.Runtime.Scenes.Find<UITreasureChest>()!.Button1.openAd.button.Click();
        Assert.That((Viewer.Agree(Game, isPatient: false), chest.GetState()), Is.EqualTo((false, ATreasureChest.State.Ready)));
        Viewer.WaitForOffer(Game);
        Game.Runtime.Scenes.Find<UITreasureChest>()!.Button1.openAd.button.Click();
        Assert.That((Viewer.Agree(Game), chest.GetState()), Is.EqualTo((true, ATreasureChest.State.Opened)));
        Assert.That(left - Ads.GetDungeonChestAdCount(), Is.EqualTo(1));
    }

    [Test]
    public void Who_falls_gets_up_after_an_advertisement()
    {
        Enter(dungeon: 1);
        Run.Player!.NoDamage = false;
        Run.Player.Dead();
        Game.RunUntil(() => Result.Entity.ActiveInHierarchy && Result.retryButton.Entity.ActiveInHierarchy);
        Viewer.WaitForOffer(Game);
        Viewer.Network.NextFault = HouseFault.ClosesEarly;
        Result.retryButton.Click();
        Assert.That((Viewer.Agree(Game), Data.GetDungeon().IsFailed()), Is.EqualTo((false, true)));
        Viewer.WaitForOffer(Game);
        Result.retryButton.Click();
        Assert.That(Viewer.Agree(Game));
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: { } hero } && hero.GetHp() > 0);
        Assert.That(Data.GetDungeon().IsFailed(), Is.False);
    }

    [Test]
    public void After_some_dungeons_an_advertisement_interrupts_and_never_more_than_the_day_allows()
    {
        Game.Framework.GetService<RemoteConfigFirebase>()!.Config = new RemoteConfgInterstitialAd
        {
            NPU2 = new InfoInterstitialAd { daily_cap = 2, dungeon_per_ad = 2 },
        };
        Data.GetSchedule().GetSchedule(ScheduleDataId.CheckUserType).SetAt(Data.Now);   // he has not watched any for long
        Data.GetRecord().SetRecord(RecordType.TopDungeon, 9);
        var seen = Enumerable.Range(0, 6).Select(_ => PlayDungeon(9)).ToArray();
        Assert.That(seen, Is.EqualTo(new[] { false, true, false, true, false, false }));
        Assert.That(UserState.GetShowInterstitialAdCount(), Is.EqualTo(2));
    }

    // True when something interrupted on the way home.
    private bool PlayDungeon(int dungeon)
    {
        Enter(dungeon);
        Viewer.WaitForOffer(Game);
        Run.ClearDungeon(helicopter: true).Forget();
        Game.RunUntil(() => Result.Entity.ActiveInHierarchy);
        Game.Step(0.1);
        Result.nextBigButton.Click();
        var isSeen = false;
        for (var left = 3600; left > 0 && !(Game.Mode is LobbyMode mode && mode.GetCurrentPage() is PageWorldMap); left--)
        {
            Game.Runtime.RunFrame(1 / 60.0);
            isSeen |= Game.Runtime.Interlude != null && Viewer.Watch(Game.Runtime);
        }
        return isSeen;
    }

    private void Enter(int dungeon)
    {
        Lobby.StartDungeonRun(dungeon, DungeonQueries.FindDungeon(Data.Tables, dungeon).StartStage);
        Game.Framework.EnterDungeon();
        WaitForRun();
    }

    private void WaitForRun()
    {
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null } mode && mode.GetRoomRoot() != null && mode.GetCurrentPage() is PageDungeon);
        Game.Step(1);
    }
}
