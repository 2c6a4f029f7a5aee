using Game.UI.Lobby.Side;
using Game.UI.Lobby.World;
using Game.UI.Ranking;

namespace Game.Tests.Play;

/// <summary>Tests the race for power, from the side menu to its prize.</summary>
public sealed class RaceTests : LobbyTest
{
    private static RankingDataWrapper Race => Data.GetLobby().GetRanking();

    private UIPopupRanking Popup => Game.Views.FindPopup<UIPopupRanking>()!;

    [TestCase(1, 10)]
    [TestCase(3, 4)]
    [TestCase(7, 2)]
    public void The_prize_of_a_place_comes_once(int place, int tickets)
    {
        OpenFromMenu();
        Game.Step(4);
        Assert.That((Race.GetState(), MathF.Round(Popup.players[0].slider.FillAmount, 1)), Is.EqualTo((RankingState.Doing, 0)));
        var rivals = Enumerable.Range(1, 6).Select(number => Race.GetBot(number))
            .OrderBy(rival => Data.Tables.FindBot(rival.GetRowId()).BotType == BotType.Chaser).ToList();   // a chaser who leads waits for the player
        foreach (var rival in rivals.Take(place - 1))
            rival.SetRating(Race.GetGoal() - 1);
        rivals[0].SetNextAt(Data.Now.AddMinutes(-1));   // one rival plays again, which takes him to the goal if he was set just before it
        Data.GetRecord().SetRecord(RecordType.CombatRate, place == 1 ? Race.GetGoal() : Race.GetGoal() / 2);
        Popup.Close();

        OpenFromMenu();
        Game.Step(1);
        Popup.Close();
        Assert.That((Race.GetState(), Items.GetAmount(ItemIds.GunTicket)), Is.EqualTo((RankingState.End, 0)), "he has not seen how it ended");
        OpenFromMenu();
        Game.RunUntil(() => Popup.finished.ActiveSelf);
        Assert.That((Race.GetState(), Items.GetAmount(ItemIds.GunTicket)), Is.EqualTo((RankingState.Locked, tickets)));
        Popup.Close();
        Popup.Open();
        Game.Step(5);
        Assert.That((Popup.IsOpen(), Items.GetAmount(ItemIds.GunTicket)), Is.EqualTo((false, tickets)), "no race before the next run");
    }

    [Test]
    public void Whoever_does_not_wait_for_the_start_has_not_fallen_back()
    {
        OpenFromMenu();
        Game.Step(0.5);
        Popup.Close();
        Game.Step(0.1);
        var entry = Game.Views.FindPage<UIPageLobbyWorld>()!.sideMenuButtons.Entity.GetInChildren<UISideMenuRanking>()!;
        Assert.That((entry.rank.Entity.ActiveSelf, entry.rankDown.ActiveSelf), Is.EqualTo((true, false)));
    }

    [Test]
    public void Everybody_shows_what_he_wears()
    {
        OpenFromMenu();
        Game.Step(4);
        var profile = Game.Views.FindPopup<UIPopupOtherPlayer>()!;
        Game.Tap(Popup.players[2].button);
        var rival = Data.Tables.FindBot(Race.GetBot(2).GetRowId());
        Assert.That((profile.txtName.Content, profile.weapon.Entity.ActiveSelf), Is.EqualTo((RowText.GetText(Data.Tables.FindItem(rival.HeroId).Name), true)));
        Assert.That(profile.relics.Select(relic => relic.Entity.ActiveSelf), Is.EqualTo(new[] { true, true, false, false, false }));
        profile.Close();
        Game.Tap(Popup.players[0].button);
        Assert.That((profile.myPlayer.ActiveSelf, profile.helmet.Entity.ActiveSelf), Is.EqualTo((true, false)), "a new player has no helmet");
    }

    private void OpenFromMenu()
    {
        var menu = Game.Views.FindPage<UIPageLobbyWorld>()!.sideMenuButtons;
        menu.SetUp();
        menu.Entity.GetInChildren<UISideMenuRanking>()!.button.Click();
    }
}
