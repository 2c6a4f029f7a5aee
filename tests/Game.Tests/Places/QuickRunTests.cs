using Engine.Input;
using Game.Fights.Characters.Monsters;
using Game.Sound;
using Game.Tests.Play;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Quick;
using Game.UI.Pages;
using Game.UI.Results;
using Game.UI.Store.Vip;

namespace Game.Tests.Places;

/// <summary>Tests quick runs, which clear the top dungeon without being played.</summary>
public sealed class QuickRunTests : LobbyTest
{
    private const int Top = 12;
    private const string Pass = "com.ambergate.kova.vipp";

    private UIQuickDungeon Show => Game.Views.FindObject<UIQuickDungeon>()!;

    [SetUp]
    public void ClearDungeons()
    {
        Data.GetRecord().SetRecord(RecordType.TopDungeon, Top);
        Game.LearnEverything();
    }

    [Test]
    public void A_quick_run_costs_points_and_gives_everything_before_it_shows_it()
    {
        Data.GetStore().GetStoreVIP().AddItem(Pass);
        var points = Data.GetLobby().GetActionPointData().GetActionPoint();
        for (var run = 1; run <= 2; run++)
        {
            var before = CountThings();
            PressQuick();
            Game.Answer("QuickDungeonConfirm");
            var below = Game.Views.GetTopPopup();
            Game.Step(1);
            Game.Runtime.Input.Tap(Key.Escape);
            Game.Step(0.1);
            Assert.That((below != null, Game.Views.GetTopPopup()), Is.EqualTo((true, below)), "Escape closes nothing behind the show");
            Assert.That(CountThings(), Is.GreaterThan(before), "it is the player's at once");
            var (show, unhurt) = (Lobby.QuickDungeon!, new List<AMonsterQuickDungeon>());
            show.OnAcquired += _ => unhurt.AddRange(show.monsterPrefabs.Where(monster => monster.IsLive && !monster.IsDead()));
            Game.RunUntil(() => Show.reward.Entity.ActiveInHierarchy);
            Assert.That(unhurt, Is.Empty, "whoever has brought something has fallen");
            var listed = Show.reward.Entity.GetAllInChildren<UIReward>().ConvertAll(cell => cell.nameText.Content);
            Assert.That(listed, Is.Unique.And.Count.EqualTo(Show.summons.Count(cell => cell.Entity.ActiveSelf)), "each thing once, and nothing of the run before");
            Show.reward.nextButton.Click();
            Assert.That(Show.Entity.ActiveSelf, Is.False);
        }
        var cost = Data.Tables.FindDungeon(Top).Cost;
        Assert.That(points - Data.GetLobby().GetActionPointData().GetActionPoint(), Is.EqualTo(2 * cost));
        Assert.That(Data.GetRecord().GetRecord(RecordType.QuickDungeon, 0), Is.EqualTo(2));
    }

    [Test]
    public void Who_looks_at_a_quick_run_hears_it_and_then_the_camp_again()
    {
        Data.GetStore().GetStoreVIP().AddItem(Pass);
        Lobby.OpenBaseCampPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageLobbyBaseCamp);
        Game.Step(1);
        var music = Game.Runtime.Scenes.Find<ASoundManager>()!;
        PressQuick();
        Game.Answer("QuickDungeonConfirm");
        Game.Step(1);
        Assert.That((music.defence.IsPlaying, music.baseCamp.IsPlaying, HearsShow()), Is.EqualTo((true, false, true)));
        Game.RunUntil(() => Show.reward.Entity.ActiveInHierarchy);
        Game.Step(1);
        Assert.That((music.lobby.IsPlaying, music.baseCamp.IsPlaying, HearsShow()), Is.EqualTo((false, true, false)));

        bool HearsShow() => Game.Runtime.Sound.Listener == Lobby.QuickDungeon!.cameraRT.Transform.Position.Flat();
    }

    [TestCase(Top, Top)]
    [TestCase(36, 1, Description = "of the second world, whose dungeons have no stars")]
    public void After_a_quick_run_the_door_shows_the_top_dungeon_of_its_world(int top, int shown)
    {
        Data.GetRecord().SetRecord(RecordType.TopDungeon, top);
        Data.GetStore().GetStoreVIP().AddItem(Pass);
        PressQuick();
        Game.Answer("QuickDungeonConfirm");
        Assert.That(Game.Views.FindPopup<UIPopupEnterDungeonNew>()!.dungeonNum.Content, Is.EqualTo(RowText.GetWorldMapName(shown)));
    }

    [Test]
    public void Who_lacks_points_is_told_so_and_who_lacks_the_pass_is_shown_it()
    {
        PressQuick();
        Assert.That(Game.Views.GetTopPopup(), Is.InstanceOf<UIPopupVIP>());
        var offer = Game.Views.FindPopup<UIPopupVIP>()!;
        offer.RefreshPurchases();
        Assert.That(offer.Entity.GetAllInChildren<UIStoreVIPItem>(), Has.Count.EqualTo(1), "the one that helps here, also when something else is paid for meanwhile");
        Game.Views.GetTopPopup()!.Close();
        var points = Data.GetLobby().GetActionPointData();
        points.UseActionPoint(points.GetActionPoint());
        Data.GetStore().GetStoreVIP().AddItem(Pass);
        PressQuick();
        Assert.That(Game.Runtime.Scenes.Find<UIToastMessage>()?.messageText.Content, Is.EqualTo(RowText.GetText("NotEnoughCost")));
        Assert.That((Game.Views.FindPopup<UIPopupMessageBox>()!.IsOpen(), Show.Entity.ActiveSelf), Is.EqualTo((false, false)));
    }

    private static int CountThings() => Items.GetAmount(ItemIds.Scrap);

    private void PressQuick()
    {
        var door = Game.Views.FindPopup<UIPopupEnterDungeonNew>()!;
        door.OpenFor(1);
        door.btnQuick.button.Click();
        Game.Step(0.1);
    }
}
