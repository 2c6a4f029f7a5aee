using Engine.Sound;
using Game.UI.Lobby.Camp.Fortune;

namespace Game.Tests.Play;

/// <summary>Tests the wheel of fortune in the camp.</summary>
public sealed class FortuneTests : LobbyTest
{
    [Test]
    public void The_wheel_turns_once_a_day_and_brings_one_thing()
    {
        var (popup, fortune) = (Game.Views.FindPopup<UIPopupFortune>()!, Data.GetLobby().GetFortune());
        var (buffs, presents) = (0, 0);
        Data.GetStore().GetStoreVIP().SetLifeTimeAdFree(true);   // without this, the player would have to watch advertisements from the fourth turn on
        for (var day = 1; day <= 60; day++)
        {
            var gems = Items.GetAmount(ItemIds.Cash);
            popup.Open();
            Assert.That((popup.fortuneReady.Entity.ActiveSelf, popup.fortuneReady.NeedsAd), Is.EqualTo((true, day > 3)));
            popup.fortuneReady.ok.Click();
            popup.fortuneReady.ok.Click();
            Assert.That((fortune.GetExp(), fortune.HasBuff()), Is.EqualTo((day, !fortune.HasItem())), "two taps are one turn");
            if (fortune.HasItem())
                Assert.That(Items.GetAmount(ItemIds.Cash) - gems, Is.EqualTo(fortune.GetItemAmount()));
            if (fortune.HasBuff() ? buffs++ == 0 : presents++ == 0)
            {
                Game.Step(4);
                Assert.That(popup.fortuneReward.Entity.ActiveSelf && popup.plateTime.ActiveSelf);
                Assert.That((popup.fortuneRewardBuff.Entity.ActiveSelf, popup.fortuneRewardItem.Entity.ActiveSelf), Is.EqualTo((fortune.HasBuff(), fortune.HasItem())));
                Game.Step(4);
                Assert.That(popup.fortuneReward.Entity.ActiveSelf, Is.False);
            }
            popup.Close();
            Data.GetSchedule().GetSchedule(ScheduleDataId.Fortune).SetAt(Data.Now);   // as if the next day had begun
        }
        Assert.That((buffs > 0, presents > 0), Is.EqualTo((true, true)), "both come");
    }

    [Test]
    public void Whoever_waits_for_midnight_in_front_of_the_wheel_can_turn_it_then()
    {
        var popup = Game.Views.FindPopup<UIPopupFortune>()!;
        popup.Open();
        popup.fortuneReady.ok.Click();
        Game.Step(4);
        Assert.That((popup.fortuneReady.Entity.ActiveSelf, popup.plateTime.ActiveSelf), Is.EqualTo((false, true)));
        Game.Runtime.RunFrame(TimeSpan.FromDays(1).TotalSeconds);
        Game.Step(0.1);
        Assert.That((popup.fortuneReady.Entity.ActiveSelf, popup.plateTime.ActiveSelf), Is.EqualTo((true, false)));
    }

    [Test]
    public void A_wheel_that_stands_is_silent()
    {
        var popup = Game.Views.FindPopup<UIPopupFortune>()!;
        popup.Open();
        popup.fortuneReady.ok.Click();
        var whirr = popup.Entity.GetAllInChildren<SoundSource>().Single(source => source.Clip == "wheel-turn");
        Game.Step(0.5);
        Assert.That(whirr.IsPlaying);
        Game.Step(3);
        Assert.That(whirr.IsPlaying, Is.False);
    }
}
