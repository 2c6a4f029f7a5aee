using Game.Play;
using Game.Stats;
using Game.UI.Lobby.Tabs;
using Game.UI.Pages;
using Game.UI.Results;
using Game.UI.Tower;

namespace Game.Tests.Play;

/// <summary>Tests the page of the tower in the lobby.</summary>
public sealed class TowerTests : LobbyTest
{
    [Test]
    public void The_hero_runs_up_to_the_best_floor_and_goes_in_from_there()
    {
        var view = Game.Views.FindPage<UIPageLobbyRoguelike>()!;
        Game.Views.FindObject<UILobbyTabGroup>()!.OnTabSelected(LobbyTabType.Roguelike, isOn: true);
        WaitFor<PageLobbyRoguelike>(view);
        foreach (var (topRecord, floor) in new[] { (0, 0), (7, 7), (12, 10) })
        {
            Data.GetRecord().SetRecord(RecordType.TopRoguelike, topRecord);
            view.SetUp();
            Assert.That(view.rectCursor.AnchoredPosition.Y, Is.EqualTo(view.GetFloorY(0)));
            Game.Step(4);
            Assert.That(view.rectCursor.AnchoredPosition.Y, Is.EqualTo(view.GetFloorY(floor)).Within(0.01), $"best floor {topRecord}");
            Assert.That(view.dark.Count(floor => !floor.ActiveSelf), Is.EqualTo(Math.Max(1, floor)), "lit floors");
        }

        Game.Runtime.Clock.TurnCalendar(TimeSpan.FromDays(8));
        Game.Step(2);
        Assert.That(view.txtTopRecord.Content, Is.EqualTo("0"), "another week has begun while he looks");

        Data.Reward();   // ends the first lesson
        AutoPlayer.KnownLessons.Complete();
        var cards = Items.GetAmount(ItemIds.HeroCard);
        Data.GetRecord().SetRecord(RecordType.CurrentDungeon, 30);   // a dungeon that is far too hard for the player
        view.btnEnter.Click();
        Game.RunUntil(() => Game.Mode is DungeonMode && Game.Mode.GetCurrentPage() != null);
        Assert.That(Data.GetDungeon().IsRoguelikeDungeon());
        var rate = Game.Framework.GetCombatRate()!;
        Assert.That((rate.PlayerAttackRate, rate.MonsterAttackRate), Is.EqualTo((1000, 1000)), "wherever he stood on the map");

        ((DungeonMode)Game.Mode!).GiveUpDungeon();
        var result = Game.Views.FindPage<UIPageRoguelikeDungeonReward>()!;
        Game.RunUntil(() => Data.GetDungeon().IsEnd() && result.Entity.ActiveInHierarchy);
        result.nextButton.Click();
        Game.RunUntil(() => Game.Mode is LobbyMode && Game.Mode.GetCurrentPage() is PageLobbyRoguelike);   // this page shows how far the player has got
        Assert.That(Items.GetAmount(ItemIds.HeroCard), Is.EqualTo(cards), "who goes in and out wins nothing");
    }
}
