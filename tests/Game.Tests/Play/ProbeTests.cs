using Engine.Input;
using Engine.UI;
using Game.Fights.Characters.Heroes;
using Game.UI.Lobby.Camp;
using Game.UI.Lobby.Missions;
using Game.UI.Lobby.Probes;
using Game.UI.Lobby.World;
using Game.UI.Store.Vip;

namespace Game.Tests.Play;

/// <summary>Tests probes, for which heroes are sent away and bring something home.</summary>
public sealed class ProbeTests : LobbyTest
{
    private const int Crypts = 1;
    private const int Loot = 700;   // what a single hero brings from there

    private static ProbeDataWrapper Probe => Data.GetWorldMap().GetProbe(Crypts);

    [SetUp]
    public void ComeSoFar() => Data.GetRecord().SetRecord(RecordType.TopDungeon, 4);

    [Test]
    public void Keys_lead_to_what_a_locked_one_brings()
    {
        Game.LearnEverything();
        var missions = Game.Views.FindPopup<UIPopupSpecialMission>()!;
        missions.Open();
        missions.tabs[1].Select();
        for (var step = 0; step < 8; step++)
        {
            Game.Runtime.Input.Tap(Key.Down);
            Game.Step(0.5);
        }
        var focus = Game.Runtime.Interface.Focus.Current!;
        Assert.That((focus.Entity.GetInParents<UIPanelProbeItem>()!.IsLocked, TestGame.CanTouch(focus)), Is.EqualTo((true, true)));
    }

    [Test]
    public void Whoever_is_not_in_play_can_go_and_is_seen_on_the_map()
    {
        var popup = Game.Views.FindPopup<UIPopupProbe>()!;
        popup.Open();
        popup.SetUp(Crypts);
        Assert.That(popup.emptyHero.Content, Is.EqualTo(RowText.GetText("ProbeSecondHero")));
        var heroes = Hire();
        popup.SetUp(Crypts);
        popup.probeButton.Click();
        Assert.That((Probe.IsStarted(), popup.IsOpen()), Is.EqualTo((false, true)), "nobody was chosen");

        var cells = popup.heroPrefab.Entity.Parent!.GetAllInChildren<Game.UI.Gear.Heroes.UIHero>();
        Assert.That(cells.Select(cell => cell.HeroId), Is.EquivalentTo(heroes), "the one in play stays at home");
        foreach (var cell in cells)
            cell.toggle.Click();
        Assert.That(popup.probeHeros.Select(seat => seat.HeroId > 0), Is.EqualTo(new[] { true, true, false }), "the third seat needs a pass");
        popup.probeHeros[0].button.Click();
        var place = Lobby.WorldMap!.FindProbe(Crypts)!;
        place.ShowHand(true);   // the hand points at the place since the lesson about probes
        popup.probeButton.Click();
        var alone = Data.Tables.FindProbe(Crypts).Minute * 60;
        Assert.That(Data.GetWorldMap().GetProbe(Crypts + 1).IsStarted(), Is.False, "the next place still waits for somebody");
        Assert.That((Probe.GetHeroIds().Count, Probe.GetSchedule().GetRemainSeconds()), Is.EqualTo((1, alone)).Within(2));

        var map = Game.Views.FindPage<UIPageLobbyWorld>()!;
        Game.RunUntil(() => map.Entity.ActiveInHierarchy);
        Game.Step(0.1);
        Assert.That(map.Entity.GetInChildren<UIProbe>()?.heros.Count(face => face.Entity.ActiveSelf), Is.EqualTo(1), "the map shows who is away");
        Assert.That(place.goHand!.ActiveSelf, Is.False, "nobody needs to be sent there now");
    }

    [Test]
    public void Whoever_is_called_home_has_nothing_and_whoever_comes_by_himself_brings_his_loot_once()
    {
        var hero = Hire()[0];
        Probe.Start(hero, 0, 0);
        var view = Game.Views.FindPage<UIPageLobbyBaseCamp>()!;
        Lobby.OpenBaseCampPage();
        WaitFor<Game.UI.Pages.PageLobbyBaseCamp>(view);
        Game.Step(0.5);
        var atHome = Lobby.BaseCamp!.Entity.GetAllInChildren<APlayer>().Select(one => one.GetHeroId());
        Assert.That(atHome, Is.EquivalentTo(Items.GetHeroItems().Select(item => item.GetId()).Except([hero])), "the others sit in the camp");
        var row = view.Entity.GetInChildren<UIProbe>()!;
        row.buttonReward.Click();
        while (Game.Views.HasOpenPopup())
        {
            Game.Runtime.Input.Tap(Key.Enter);
            Game.Step(0.4);
        }
        Assert.That(Probe.IsInProgress(), "whoever hurries through the question says no");
        row.buttonReward.Click();
        Game.Answer("ProbeCancel");
        Assert.That((Probe.IsStarted(), Data.GetWorldMap().IsHeroOnProbe(hero)), Is.EqualTo((false, false)), "called home with empty hands");

        Probe.Start(hero, 0, 0);
        view.RefreshProbes();
        Probe.GetSchedule().SetAt(Data.Now.AddSeconds(-1));
        var scraps = Items.GetAmount(ItemIds.Scrap);
        row.buttonReward.Click();
        row.buttonReward.Click();
        Game.Step(0.05);
        Assert.That((Probe.IsStarted(), row.Entity.ActiveSelf), Is.EqualTo((false, false)));
        Assert.That(Items.GetAmount(ItemIds.Scrap) - scraps, Is.EqualTo(Loot));
        Assert.That(Game.Views.FindObject<UIProbeReward>()!.Entity.ActiveSelf);
    }

    [Test]
    public void The_list_of_missions_gives_the_loot_of_all_who_are_back_and_offers_the_pass_once()
    {
        var (hero, missions, scraps) = (Hire()[0], Game.Views.FindPopup<UIPopupSpecialMission>()!, Items.GetAmount(ItemIds.Scrap));
        for (var time = 1; time <= 2; time++)
        {
            Assert.That(Probe.Start(hero, 0, 0));
            Probe.GetSchedule().SetAt(Data.Now.AddSeconds(-1));
            missions.Open();
            Game.Step(0.5);
            var loot = Game.Views.FindObject<UIProbeReward>()!;
            Assert.That(TestGame.CanTouch(loot), "the list does not cover the loot");
            loot.Close();
            Game.Step(0.5);
            Assert.That((Items.GetAmount(ItemIds.Scrap) - scraps, missions.panelProbe.Entity.ActiveSelf), Is.EqualTo((Loot * time, true)));
            Assert.That(Game.Views.FindPopup<UIPopupVIP>()!.IsOpen(), Is.EqualTo(time == 1), "the pass is offered once");
            Game.Views.CloseAllPopups();
        }
    }

    [Test]
    public void Whoever_waits_for_them_sees_them_come()
    {
        Assert.That(Probe.Start(Hire()[0], 0, 0));
        var missions = Game.Views.FindPopup<UIPopupSpecialMission>()!;
        missions.Open();
        missions.tabs.Find(tab => tab.Type == UIPopupSpecialMission.MissionType.Probe)!.Select();
        var item = missions.panelProbe.Entity.GetInChildren<UIPanelProbeItem>()!;
        Assert.That(item.rewards[0].amountText.Content, Is.EqualTo($"{Loot}"), "who has few heroes sends them where they bring most");
        Probe.GetSchedule().SetAt(Data.Now.AddSeconds(1.5));
        Game.Step(1);
        Assert.That((item.goDoing.ActiveSelf, item.goCompleted.ActiveSelf), Is.EqualTo((true, false)));
        Game.Step(1);
        Assert.That((item.goDoing.ActiveSelf, item.goCompleted.ActiveSelf), Is.EqualTo((false, true)));
    }

    [TestCase(10, 2)]
    [TestCase(58, 10)]
    public void The_computer_player_scrolls_back_to_the_best_one(int topDungeon, int best)
    {
        Data.GetRecord().SetRecord(RecordType.TopDungeon, topDungeon);
        Game.LearnEverything();
        Hire();
        var missions = Game.Views.FindPopup<UIPopupSpecialMission>()!;
        missions.Open();
        missions.tabs[1].Select();
        Game.Step(0.5);
        var list = missions.panelProbe.prefabProbe.Entity.GetInParents<ScrollView>()!;
        list.Offset = list.Offset > 0 ? 0 : list.Range;   // the list has opened at the best one
        var player = new AutoPlayer.Player(Game.Runtime, seed: 1);
        Game.RunUntil(() =>
        {
            player.Think();
            return Data.GetWorldMap().GetProbe(best).IsStarted();
        }, 20);
    }

    // Gives the player three more heroes.
    private List<int> Hire()
    {
        var heroes = Data.Tables.GetRows<RowHeroNew>().Select(row => row.Id).Where(id => !Items.HasHero(id)).Take(3).ToList();
        foreach (var hero in heroes)
            Lobby.AddItem(hero, 1);
        return heroes;
    }
}
